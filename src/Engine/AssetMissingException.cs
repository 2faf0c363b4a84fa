namespace Emberhold.Engine;

/// <summary>Nothing answers to a key, which the message names.</summary>
public sealed class AssetMissingException(string message) : Exception(message);
