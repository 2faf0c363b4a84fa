using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Town;

/// <summary>Hall medals raise the hall, and with it every hero.</summary>
public static class HallWork
{
    private const string Source = "hall";

    private static TownHallUserData Hall => Player.BuildingUserData.TownHallUserData;

    /// <summary>What the next level asks and brings; null at the top.</summary>
    public static HallLevel? Next => Tables.GetData<HallEnhanceConfig>().GetHallLevelConfig(Hall.HallLevel + 1);

    public static Refusal? Raise()
    {
        if (Next is not { } next)
            return "common/max_level";
        ResourceData price = new(MoneyType.HallMedal, next.MedalSpend);
        // What brings medals stands above the button: nobody has to be led there.
        if (RewardUtils.Pay(Source, price) != null)
            return RewardUtils.Missing(price);
        Hall.HallLevel++;
        Hall.PostEvent(EventDispatcherIDs.CodexUpgrade, Hall.HallLevel);
        TeamPower.Update();
        return null;
    }
}
