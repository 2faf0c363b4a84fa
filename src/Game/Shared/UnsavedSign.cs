using Emberhold.UserData;

namespace Emberhold.Shared;

/// <summary>Stands over everything while the disk takes nothing. A tap says why, and tries it once more.</summary>
public sealed class UnsavedSign : View
{
    /// <summary>From now on it comes and goes with the trouble.</summary>
    public static void Listen()
    {
        UnsavedSign? sign = null;
        AutoSaveData.Instance.Troubled += trouble =>
        {
            PopupUtils.ShowToastMessage(trouble != null ? "toast_message/save_trouble" : "toast_message/save_works_again");
            sign?.Close();
            sign = trouble == null ? null : new();
            if (sign != null)
                Ui.Open(sign);
        };
    }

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
