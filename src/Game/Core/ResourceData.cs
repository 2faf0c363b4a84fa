using System.Text.Json.Serialization;

namespace Emberhold.Core;

/// <summary>
/// One reward, price, drop or requirement: so many of a thing. A value: whoever
/// needs another number takes a copy, <c>reward with { ResourceNumber = 5 }</c>.
/// </summary>
[method: JsonConstructor]
public record ResourceData(
    [field: Saved("resourceType")] ResourceType ResourceType = ResourceType.Money,
    [field: Saved("resourceId")] int ResourceId = 0,
    [field: Saved("resourceNumber")] int ResourceNumber = 0
)
{
    public ResourceData(MoneyType money, int number)
        : this(ResourceType.Money, (int)money, number) { }

    [JsonIgnore]
    public MoneyType MoneyType => (MoneyType)ResourceId;
}

/// <summary>A reward with more to say: whose shards, how rare a berry (<c>ExtendData</c>), or a picture of its own.</summary>
[method: JsonConstructor]
public sealed record ResourceDataExtra(
    ResourceType ResourceType = ResourceType.Money,
    int ResourceId = 0,
    int ResourceNumber = 0,
    [field: Saved("extendData")] int ExtendData = 0
) : ResourceData(ResourceType, ResourceId, ResourceNumber)
{
    public ResourceDataExtra(MoneyType money, int number)
        : this(ResourceType.Money, (int)money, number) { }

    public ResourceDataExtra(FragmentType shards, int unitId, int number)
        : this(ResourceType.Fragment, unitId, number, (int)shards) { }

    [field: Saved("iconName")]
    public string IconName { get; init; } = "";

    /// <summary>The same reward; what a plain one doesn't say is left empty.</summary>
    public static ResourceDataExtra From(ResourceData data) =>
        data as ResourceDataExtra ?? new(data.ResourceType, data.ResourceId, data.ResourceNumber);
}

public static class ResourceDataExtensions
{
    /// <summary>So many times as much. Never so much that it turns into less than nothing: that would be a price.</summary>
    public static T Times<T>(this T one, int number)
        where T : ResourceData => one with { ResourceNumber = int.CreateSaturating((long)one.ResourceNumber * number) };

    /// <summary>A share of it, without what is less than one. In a float large numbers would lose some, even of 100 percent.</summary>
    public static T Percent<T>(this T one, double percent)
        where T : ResourceData => one with { ResourceNumber = (int)(one.ResourceNumber * percent / 100) };
}
