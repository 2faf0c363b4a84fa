using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>Short names for what tables pay and ask.</summary>
public static class Reward
{
    public static ResourceDataExtra Of(MoneyType money, int number) => new(ResourceType.Money, (int)money, number, 0);
    public static ResourceDataExtra Gold(int number) => Of(MoneyType.Gold, number);
    public static ResourceDataExtra Gem(int number) => Of(MoneyType.Gem, number);
}
