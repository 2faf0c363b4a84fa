using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Campaign;

/// <summary>What the stars of a stage are given for, and which of them the player has.</summary>
internal sealed class StarTasks : Column
{
    private const float Size = 50;

    public StarTasks(StageInfoConfigItem stage, IEnumerable<ConditionStar> tasks, int[] earned)
        : base(Frame.Well, gap: 12)
    {
        foreach (var (i, task) in tasks.Index())
        {
            bool isEarned = earned.ElementAtOrDefault(i) > 0;
            Add(
                new Row(gap: 14)
                {
                    new Stars(isEarned ? 1 : 0, of: 1),
                    Sign(task) ?? new Face($"{CampaignProgress.LeaderOf(stage)}", Size, "fire"),
                    new Label(Descriptions.GetDescObjectiveCampaign(task), colour: isEarned ? Tint.White : null).Grow(),
                }
            );
        }
    }

    /// <summary>What a star pays, with that many stars on it.</summary>
    internal static Stack Gift(int star, Widget cell, float size) =>
        new Stack { cell, new Stars(star, of: star, size: 0.29f * size).At(Place.Top, 0, -0.13f * size) }.Size(size, size);

    /// <summary>Who can't read the line knows it by its picture and its number. Without one it is about the leader of the stage.</summary>
    private static Widget? Sign(ConditionStar task) =>
        task.ConditionType switch
        {
            ConditionStarCampaign.CompletedInTime => new Icon("cooldown", Size),
            ConditionStarCampaign.CompletedWithHp => new Icon("health", Size),
            ConditionStarCampaign.CompletedWithNumberHero => new Icon("heroes", Size),
            ConditionStarCampaign.CompletedWithoutClassHero => new Stack
            {
                new Icon(HeroCards.IconOf((UnitClass)task.ValueCondition), Size),
                new Icon("without", Size),
            }.Size(Size, Size),
            ConditionStarCampaign.KillAtLeastEnemy => new Icon("attack", Size),
            ConditionStarCampaign.CutTree => new Icon("wood", Size),
            _ => null,
        };
}
