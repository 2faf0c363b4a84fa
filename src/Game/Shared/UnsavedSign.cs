using Emberhold.UserData;

namespace Emberhold.Shared;

/// <summary>Stands over everything while the disk takes nothing. A tap says why, and tries it once more.</summary>
public sealed class UnsavedSign : View
{
    public override Widget Build() =>
        Toast
            .Refused("common/not_saved")
            .Named("unsaved")
            .At(Place.TopLeft, 0, 250)
            .Click(() =>
            {
                AutoSaveData.Instance.FlushToDisk(wait: false);
                PopupUtils.ShowPopupNotice("popup/not_saved");
            });
}
