using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>The hero skins the player owns (hero × 1000 + index).</summary>
[Block("skinuserdata")]
public sealed class SkinUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public List<int> SkinUnlocked { get; private set; } = [];

    public bool IsUnlockSkin(int skinId) => SkinUnlocked.Contains(skinId);

    /// <summary>Whether a reward is an outfit that the player has.</summary>
    public bool Has(ResourceData reward) => reward.ResourceType == ResourceType.Skin && IsUnlockSkin(reward.ResourceId);

    public void UnlockSkin(int skinId)
    {
        if (!Utils.IsIdHeroUr(skinId / 1000))
        {
            Log.Error($"Not Skin Id: {skinId}");
            return;
        }
        if (IsUnlockSkin(skinId))
            return;
        SkinUnlocked.Add(skinId);
        DataChanged(forceSave: true);
    }

    /// <summary>Takes over the list that the inventory kept in earlier versions.</summary>
    public void ConvertDataSkin(List<int> older)
    {
        int[] missing = [.. older.Except(SkinUnlocked)];
        if (missing.Length == 0)
            return;
        SkinUnlocked.AddRange(missing);
        DataChanged();
    }

    public void RemoveAllSkin()
    {
        SkinUnlocked.Clear();
        DataChanged();
    }
}
