namespace Emberhold.Events;

/// <summary>Bundles and quests, and nothing else to keep.</summary>
public sealed class EidolonEventUserData : BaseEventOnlineUserData;

/// <summary>Bundles and quests, and nothing else to keep.</summary>
public sealed class EventHeroUserData : BaseEventOnlineUserData;
