using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Pages behind tabs: each entry is a name, perhaps an icon, and the page it opens. Only the chosen page is built.</summary>
public sealed class Tabs : Column
{
    private const double Pause = 0.25;

    private readonly List<(Tab Tab, Func<Widget>? Page)> entries = [];
    private readonly Action<int>? changed;
    private readonly Row bar = new(gap: 10);
    private readonly bool isFixed;
    private Widget? page;
    private bool isStale = true;
    private int side;
    private double since = -Pause;

    /// <param name="chosen">The open one. Without it the tabs remember it themselves.</param>
    /// <param name="changed">Told of every tap and every <see cref="SetSelected"/>.</param>
    public Tabs(int? chosen = null, Action<int>? changed = null) : base(gap: 22)
    {
        (Chosen, isFixed, this.changed) = (chosen ?? 0, chosen != null, changed);
        Add(bar);
    }

    public int Chosen { get; private set; }

    public void Add(string name, Func<Widget>? page = null) => Add(name, "", page);

    public void Add(string name, string icon, Func<Widget>? page = null, object? badge = null, string? locked = null)
    {
        int index = entries.Count;
        var tab = new Tab(name, icon).Grow().Badge(badge).Locked(locked).Click(() => Choose(index)).Sounds("Tab");
        entries.Add((tab, page));
        bar.Add(tab);
        // A list below tabs fills what is left.
        if (page != null) this.Grow();
    }

    /// <summary>A tap on the open tab changes nothing, and two at once count as one.</summary>
    private void Choose(int index)
    {
        if (index == Chosen || Time.RealNow - since < Pause) return;
        SetSelected(index);
    }

    /// <summary>Opens a tab and reports it, also when it was open.</summary>
    public void SetSelected(int index)
    {
        RollbackSelected(index);
        changed?.Invoke(index);
    }

    /// <summary>Opens a tab and tells nobody: back to where it was before a choice was refused.</summary>
    public void RollbackSelected(int index)
    {
        if (index == Chosen) return;
        Turn(Chosen, index);
        Chosen = index;
        isStale = true;
        Open();
    }

    private void Turn(int from, int to) => (side, since) = (Math.Sign(to - from), Time.RealNow);

    private void Open()
    {
        if (!isStale) return;
        isStale = false;
        page?.Destroy();
        page = null;
        for (int i = 0; i < entries.Count; i++) entries[i].Tab.IsOpen = i == Chosen;
        if (Chosen >= entries.Count || entries[Chosen].Page?.Invoke() is not { } built) return;
        page = built.Grow();
        if (page.Name == "") page.Name = $"page {Chosen}";
        Add(page);
    }

    protected override void LiveChanged(bool live)
    {
        if (live) Open();
    }

    protected internal override void Inherit(Widget old)
    {
        var before = (Tabs)old;
        if (!isFixed) Chosen = Math.Min(before.Chosen, Math.Max(0, entries.Count - 1));
        if (before.Chosen != Chosen) Turn(before.Chosen, Chosen);
        else (side, since) = (before.side, before.since);
        Open();
    }

    protected override SKSize WishInside(float room)
    {
        Open();
        return base.WishInside(room);
    }

    protected override void PaintChildren(Pen pen)
    {
        bar.Draw(pen);
        if (page == null) return;
        if (Time.RealNow - since < 0.2) Motion.Page(pen, side, (float)(Time.RealNow - since));
        page.Draw(pen);
    }

    private sealed class Tab : Row
    {
        private readonly Label? label;

        public Tab(string name, string icon) : base(gap: 6, centred: true)
        {
            Add(icon == "" ? null : new Icon(icon, name == "" ? 64 : 44));
            Add(label = name == "" ? null : new Label(name, Style.Count));
        }

        public bool IsOpen
        {
            get;
            set
            {
                field = value;
                if (label != null) label.Colour = value ? null : Tint.Quiet;
            }
        }

        protected internal override bool IsSolid => true;
        protected override SKRect Room => new(8, 8, 8, 12);

        protected override SKSize WishInside(float room) => new(base.WishInside(room).Width, 64);

        protected override void Paint(Pen pen)
        {
            pen.Draw(IsOpen ? "ui/tab-chosen" : "ui/tab", Box, IsOpen ? 40 : 34);
            PaintChildren(pen);
        }
    }
}
