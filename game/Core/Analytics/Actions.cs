namespace Casolet.Core;

// Actions of the player that are reported to analytics. Analytics receives the numbers of these values, so their order must not change.

public enum CharacterAction { Tap = 1, Interact, AcceptOffer, DeclineOffer }

public enum ContestAction
{
    OpenPage = 1, StartEntry, SubmitEntry, ReceiveEntryReward, LeaveWithoutEntry, StartVoting, Vote,
    EarnMissingTicket, EarnExtraTicket, SkipPair, ClaimVotingReward,
}

public enum DailyTaskAction { OpenList = 1, ReceiveTask, CompleteTask, ClaimReward, GoToTask }

public enum GuideAction { Start, End }

public enum MainButton
{
    Avatar = 1, PlayerName, HideOrShowTopLeft, Settings, HideOrShowButtons,
    SavePhoto = 7, Level, Diamonds, DiamondStore, StyleStore, Contests, SignIn, DressUp, Decorate, Phone, DailyTasks, TownMap,
}

/// <summary>An action in a match task, in which the player furnishes a friend's room.</summary>
public enum MatchTaskAction { AskToLeave = 1, ClearRoom, Finish, ShowDescription, Leave }

public enum PhoneAction
{
    Open = 1, ShowOtherPosts, ShowOwnPosts, LikePost, UnlikePost, VisitHome, LikeHome, UnlikeHome, CreateOutfitPost, CreateHomePost,
    LikeOwnPost, UnlikeOwnPost, AskToDeletePost, DeletePost, Close, FinishLoadingHome,
}

public enum SettingAction { PressName = 1, ChangeName, SwitchMusic, SwitchSound, SwitchVibration, ChangeLanguage, ShowPrivacyPolicy, Close }

public enum TownMapAction { Open = 1, TapHead, TapHome, LikeHome, UnlikeHome, LeaveHome, OpenPhone, FinishLoadingHome }
