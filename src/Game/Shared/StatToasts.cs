using Emberhold.Units;

namespace Emberhold.Shared;

/// <summary>Tells what a unit has gained, in one note: who raises many levels in a row sees one number grow, not a heap of them.</summary>
public sealed class StatToasts : Singleton<StatToasts>
{
    private View? note;

    public void Show(StatChangeMessage news)
    {
        StatValueChange[] seen =
        [
            .. news
                .Changes.Select(change => change.IsPercent ? change : change with { Value = MathF.Round(change.Value) })
                .Where(change => change.Value != 0),
        ];
        if (seen.Length == 0)
            return;
        if (note is { IsOpen: true } before)
            before.Close();
        note = Navigator.Main.ShowToast(new ToastStatChangeMessage(seen));
    }
}
