/*
 * Lists the known eidolon pairs one to a row, each with its two eidolons, the stats its link gives
 * and a button to raise it. Of filters the configured pairs and has a Card built for each; the
 * level comes from the altar's saved data, while EidolonLinks decides whether a link can be raised
 * and raises it. No state is kept here, so after a raise the caller's refresh has to build the
 * page again before the new level shows.
 */
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Eidolons;

/// <summary>The altar's page of pairs: how closely they are linked, and what that brings.</summary>
public static class EidolonLinksPage
{
    private static InventoryUserData Bag => Player.InventoryUserData;

    public static Widget Of(Action refresh) =>
        ListView
            .Cells(Tables.GetData<EidolonPairConfig>().PairItemConfigs.Where(EidolonLinks.IsKnown).ToList(), 1, pair =>
                Card(pair, refresh)
            )
            .Grow();

    private static Row Card(PairItemConfig pair, Action refresh)
    {
        int level = Player.BuildingUserData.AltarUserData.GetLinkingLevel(pair.PairId),
            most = pair.PairLevels.Length;
        return new Row(Frame.Card, gap: 16)
        {
            Friend(pair.EidolonId1),
            new Icon("chain-link", 40),
            Friend(pair.EidolonId2),
            new Column(gap: 6)
            {
                new Label($"building/linking_name_{pair.EidolonId1}_{pair.EidolonId2}", Style.Value),
                Gains(pair, level),
            }.Grow(),
            new Column(gap: 4, centred: true) { new Label($"{level}/{most}", Style.Count), Link(pair, level, most, refresh) },
        };
    }

    private static Button Link(PairItemConfig pair, int level, int most, Action refresh)
    {
        // The full level is tested first, so a pair configured without levels reads as maxed and
        // not as linkable.
        string name =
            level >= most ? "button/btn_max"
            : level == 0 ? "button/link"
            : "button/btnupgrade";
        return new Button(name, ButtonKind.Act, small: true)
            .Notify(pair.PairId, NotifyType.AltarLinkingUnlock)
            .Named($"link {pair.PairId}")
            .Silent()
            .Disabled(!EidolonLinks.CanRaise(pair))
            .Refused(() => Raise(pair, refresh))
            .Click(() => Raise(pair, refresh));
    }

    private static void Raise(PairItemConfig pair, Action refresh)
    {
        // Null means that the link was raised; anything else is the reason why not, and then the
        // page stays as it is.
        if (EidolonLinks.Raise(pair) is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        SoundManager.PlaySound(SoundType.LevelUp);
        refresh();
    }

    /// <summary>What the link adds; before the first level, what that would.</summary>
    private static Row Gains(PairItemConfig pair, int level)
    {
        Row row = new(gap: 8);
        // Level 0 still takes one step, for the preview. At level 3 the first three steps are
        // added up: 2, 2 and 3 for one stat show as +7%.
        var buffs = pair.PairLevels.Take(Math.Max(1, level)).SelectMany(step => step.BuffStatConfigs);
        foreach (var same in buffs.GroupBy(buff => buff.StatType))
        {
            string sum = Texts.Show($"+{same.Sum(buff => buff.ValueBuff):0.#}%");
            row.Add(new Icon(PathUtils.GetIconStat(same.Key), 36));
            row.Add(new Label(sum, Style.Count, level > 0 ? Tint.Good : Tint.Quiet));
        }
        return row;
    }

    /// <summary>
    /// The bag must know an eidolon even while it is locked, since its stars are read either way.
    /// </summary>
    private static Widget Friend(int id) =>
        new UnitCell($"{id}", stars: Bag.GetEidolon(id)!.LevelPromote, size: 124).Locked(!Bag.IsUnlockedEidolon(id));
}
