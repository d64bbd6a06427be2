namespace Casolet.Characters;

public enum CharacterState
{
    None, Idle, Walk, Singing, Happy, Dancing, Sigh, Sweety, Task, Dragged, Sleeping, Sitting, Bathing, Show, Show001, Show002, Loading, Fashion,
}
