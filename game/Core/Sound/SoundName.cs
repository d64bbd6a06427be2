namespace Casolet.Core;

/// <summary>Sound events for switching items on and off.</summary>
public enum SoundName
{
    None = 0,
    SFX_P005HomeDecor_LampOn,
    SFX_P005HomeDecor_LampOff,
    SFX_P102Sea_Conch_UnMute,
    SFX_P102Sea_Conch_Mute,
    SFX_P102Sea_Harp_UnMute,
    SFX_P102Sea_Harp_Mute,
    SFX_P104Rose_Phonograph_UnMute,
    SFX_P104Rose_Phonograph_Mute,
    SFX_P104Rose_Piano_UnMute,
    SFX_P104Rose_Piano_Mute,
    SFX_P104Rose_Piano_02_UnMute,
    SFX_P104Rose_Piano_02_Mute,
    SFX_P107Music_DrumSet_UnMute,
    SFX_P107Music_DrumSet_Mute,
    SFX_P107Music_Electronic_UnMute,
    SFX_P107Music_Electronic_Mute,
    SFX_P108Rain_Pails_UnMute,
    SFX_P108Rain_Pails_Mute,
}
