namespace Casolet.Rooms;

/// <summary>What things play when they are switched on; each name is that of a sound event.</summary>
public enum SoundName
{
    None = 0,
    SFX_P102Sea_Conch,
    SFX_P102Sea_Harp,
    SFX_P104Rose_Phonograph,
    SFX_P104Rose_Piano,
    SFX_P104Rose_Piano_02,
    SFX_P107Music_DrumSet,
    SFX_P107Music_Electronic,
}
