namespace Emberhold.Ui;

/// <summary>The ways from anywhere to anywhere.</summary>
public static class DirectionGoTo
{
    public static void GotoBattleCampaign() => Navigator.Main.LoadScreenAsync(new(ScreenIds.battle_campaign_scene)).Forget();
}
