namespace Casolet.Characters;

/// <summary>Chooses the next one of several dialogues, either at random or in turn.</summary>
sealed class DialogueSelector(string[] groupIds, bool isRandom)
{
    int nextIndex;

    /// <summary>Returns the id of the next dialogue. Empty if there is none.</summary>
    public string Next() => isRandom && groupIds.Length > 0 ? groupIds[Random.Shared.Next(groupIds.Length)] : NextInTurn();

    /// <summary>Returns the id of the dialogue after the previous one, even if the others are chosen at random.</summary>
    public string NextInTurn() => groupIds.Length == 0 ? "" : groupIds[nextIndex++ % groupIds.Length];
}
