namespace Emberhold.Tutorial;

/// <summary>Steps of the guided start that bring more than words. All others are numbers in the lessons.</summary>
public enum TutorialIds
{
    TapToFight = 18,
    ShowNpcGiveGoblinTicket = 94,
    ShowNpcGiveWood = 110,
    ShowNpcGiveSlimeCaveTicket = 137,
    ShowNpcGiveEnhanceStone = 154,
    TapToTabGachaEidolon = 188,
    TapToGacha10Eidolon = 189,
}
