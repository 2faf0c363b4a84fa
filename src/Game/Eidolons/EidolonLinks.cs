using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.Town.Training;
using Emberhold.Ui;

namespace Emberhold.Eidolons;

/// <summary>
/// Old friends among the eidolons. Each level of a link makes every
/// hero stronger; it costs nothing, but both must have come that far.
/// </summary>
public static class EidolonLinks
{
    private static InventoryUserData Bag => Player.InventoryUserData;
    private static AltarUserData Altar => Player.BuildingUserData.AltarUserData;

    public static Widget Of(Action refresh) =>
        ListView
            .Cells(Tables.GetData<EidolonPairConfig>().PairItemConfigs.Where(IsKnown).ToList(), 1, pair => Card(pair, refresh))
            .Grow();

    private static bool IsKnown(PairItemConfig pair) =>
        Bag.CheckHaveEidolon(pair.EidolonId1) && Bag.CheckHaveEidolon(pair.EidolonId2);

    /// <summary>Both are here, and promoted as far as the next level asks.</summary>
    public static bool CanRaise(PairItemConfig pair)
    {
        int level = Altar.GetLinkingLevel(pair.PairId);
        return IsKnown(pair) && level < pair.PairLevels.Length && WhatIsMissing(pair, level) == null;
    }

    /// <summary>One level more, or a word on who isn't ready.</summary>
    public static bool Raise(PairItemConfig pair)
    {
        int level = Altar.GetLinkingLevel(pair.PairId);
        if (level >= pair.PairLevels.Length)
        {
            PopupUtils.ShowToastMessage("common/max_level");
            return false;
        }
        if (WhatIsMissing(pair, level) is { } missing)
        {
            PopupUtils.ShowToastMessage(missing);
            return false;
        }
        Altar.AddLinkingLevel(pair.PairId);
        TeamPower.Update();
        SoundManager.PlaySound(SoundType.LevelUp);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return true;
    }

    private static string? WhatIsMissing(PairItemConfig pair, int level)
    {
        EidolonItem[] both = [Bag.GetEidolon(pair.EidolonId1)!, Bag.GetEidolon(pair.EidolonId2)!];
        string[] away = [.. both.Where(one => !one.Unlock).Select(Name)],
            behind = [.. both.Where(one => one.LevelPromote < level).Select(Name)];
        return (away, behind) switch
        {
            ([var one, var other], _) => LocalizeUtils.GetFormattedText("toast_message/linking_promote_unlock", one, other),
            ([var one], _) => LocalizeUtils.GetFormattedText("toast_message/linking_promote_unlock_1", one),
            (_, [var one, var other]) => LocalizeUtils.GetFormattedText(
                "toast_message/linking_promote_upgrade",
                one,
                other,
                Utils.ChangeColorOrange($"{level}")
            ),
            (_, [var one]) => LocalizeUtils.GetFormattedText(
                "toast_message/linking_promote_upgrade_1",
                one,
                Utils.ChangeColorOrange($"{level}")
            ),
            _ => null,
        };
    }

    private static string Name(EidolonItem eidolon) => Utils.ChangeColorOrange(LocalizeUtils.GetNameEidolon(eidolon.ID));

    private static Row Card(PairItemConfig pair, Action refresh)
    {
        int level = Altar.GetLinkingLevel(pair.PairId),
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
            new Column(gap: 4, centred: true)
            {
                new Label($"{level}/{most}", Style.Count),
                new Button(
                    level >= most ? "button/btn_max"
                        : level == 0 ? "button/link"
                        : "button/btnupgrade",
                    ButtonKind.Act,
                    small: true
                )
                    .Notify(pair.PairId, NotifyType.AltarLinkingUnlock)
                    .Named($"link {pair.PairId}")
                    .Silent()
                    .Disabled(level >= most)
                    .Click(() =>
                    {
                        if (Raise(pair))
                            refresh();
                    }),
            },
        };
    }

    /// <summary>What the link adds; before the first level, what that would.</summary>
    private static Row Gains(PairItemConfig pair, int level)
    {
        Row row = new(gap: 8);
        var buffs = pair.PairLevels.Take(Math.Max(1, level)).SelectMany(step => step.BuffStatConfigs);
        foreach (var same in buffs.GroupBy(buff => buff.StatType))
        {
            string sum = Texts.Show($"+{same.Sum(buff => buff.ValueBuff):0.#}%");
            row.Add(new Icon(PathUtils.GetIconStat(same.Key), 36));
            row.Add(new Label(sum, Style.Count, level > 0 ? Tint.Good : Tint.Quiet));
        }
        return row;
    }

    private static Widget Friend(int id) =>
        new UnitCell($"{id}", stars: Bag.GetEidolon(id)!.LevelPromote, size: 124).Locked(!Bag.IsUnlockedEidolon(id));
}
