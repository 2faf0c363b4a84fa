namespace Emberhold.Engine;

/// <summary>
/// What is open: a stack of screens, a stack of modals over them, one activity that covers a wait, and toasts.
/// A view is made anew for each opening. Orders for one stack run one after the other, so nothing opens or closes twice.
/// The game derives its own from it and attaches that to the scene; the last one created is <see cref="Main"/>.
/// </summary>
public class Navigator : Component
{
    private const float Dark = 0.72f;
    private const int Patience = 30;
    private const int MostToasts = 15,
        SeenToasts = 4;

    private static Navigator? main;

    /// <summary>The view whose Initialize is running: what it orders waits for it, and must not be waited for.</summary>
    private static readonly AsyncLocal<View?> Opening = new();

    private readonly List<ViewBox> screens = [],
        modals = [],
        activities = [],
        toasts = [];
    private readonly List<View> coming = [];
    private readonly Line screenLine = new(UiLayer.Screens),
        modalLine = new(UiLayer.Modals);
    private bool isBackKeyOperated;

    /// <summary>The one that all callers use.</summary>
    public static Navigator Main => main.Exists() ? main : new SceneObject(nameof(Navigator), Scene.Root).Add<Navigator>();

    protected internal override void Created() => main = this;

    /// <summary>A modal is being loaded.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>The last open modal begins to close.</summary>
    public event Action? LastModalPopped;

    /// <summary>The screen that is seen now.</summary>
    public View? Screen => Last(screens);
    public View? TopModal => Last(modals);
    public IEnumerable<View> Modals => modals.Select(box => box.Shown);
    public IEnumerable<View> Screens => screens.Select(box => box.Shown);
    public IEnumerable<View> Toasts => toasts.Select(box => box.Shown);

    public int ScreenCount => screens.Count;

    /// <summary>Nothing of the world is seen: a page stands over it.</summary>
    internal bool CoversWorld => Screen is { CoversWorld: true } || modals.Exists(Covers) || activities.Exists(Covers);

    private static bool Covers(ViewBox box) => box is { IsMoving: false, Shown.CoversWorld: true };

    public bool IsOpeningAModal => modals.Count > 0;
    public bool IsActivityOpen => activities.Count > 0;

    public bool IsScreenOpen(params ReadOnlySpan<string> keys) => Screen is { } view && keys.Contains(view.Key);

    public bool IsModalOpening(string key) => TopModal?.Key == key;

    // ---- screens ----

    /// <summary>Opens a screen above the current one. Ends when it stands.</summary>
    public Task LoadScreenAsync(string key, bool animate = true) =>
        screenLine.Run(async () =>
        {
            if (await Load(ViewBook.Make(key), UiLayer.Screens) is { } box)
                await Push(screens, box, animate);
        });

    /// <summary>Shows a screen anew in the place where it stands; opens it when it isn't there.</summary>
    public Task ReloadScreenAsync(Func<View> make) =>
        screenLine.Run(async () =>
        {
            var box = await Load(make(), UiLayer.Screens);
            if (box == null)
                return;
            int at = screens.FindLastIndex(old => old.Shown.Key == box.Shown.Key);
            if (at < 0)
                screens.Add(box);
            else
            {
                End(screens[at]);
                screens[at] = box;
            }
            for (int i = 0; i < screens.Count; i++)
                screens[i].SetSiblingIndex(i);
            await Enter(box, () => Motion.Enter(box, animate: false));
            Cover();
        });

    /// <summary>Goes back one screen. The first one stays.</summary>
    public Task PopScreenAsync(bool animate = true) =>
        screenLine.Run(() => PopDownTo(screens, Math.Max(1, screens.Count - 1), animate));

    public Task PopToRootAsync(bool animate = true) => screenLine.Run(() => PopDownTo(screens, 1, animate));

    // ---- modals ----

    /// <summary>
    /// Opens a window that needs to know nothing. Ends when it stands,
    /// not when it is closed; does nothing when it is on top already.
    /// </summary>
    public Task LoadModalAsync(string key) => OpenModal(key, () => ViewBook.Make(key));

    /// <summary>
    /// The same for one that is about something. Only its own static
    /// Open calls this, so that names and types say what it asks for.
    /// </summary>
    public Task OpenAsync<T>(Func<T> make)
        where T : View => OpenModal(ViewBook.KeyOf(typeof(T)), make);

    /// <summary>
    /// Opens it and waits until it closes. Answers the view, which knows what was chosen; null when it couldn't open.
    /// </summary>
    public async Task<T?> Answered<T>(Func<T> make)
        where T : View
    {
        T? view = null;
        await OpenAsync(() => view = make());
        await Wait.Until(() => view is not { IsOpen: true });
        return view;
    }

    /// <summary>The same where a class, or a family of classes, stands under several keys.</summary>
    public Task OpenAsync<T>(string key, Action<T> tell)
        where T : View => OpenModal(key, () =>
        {
            var view = ViewBook.Make(key);
            tell((T)view);
            return view;
        });

    private Task OpenModal(string key, Func<View> make) =>
        modalLine.Run(async () =>
        {
            Ui.LetGo();
            if (IsModalOpening(key))
                return;
            IsLoading = true;
            try
            {
                if (await Load(make(), UiLayer.Modals) is not { } box)
                    return;
                Audio.Play("PopupOpen");
                // Nobody sees it come while a wait is covered.
                await Push(modals, box, animate: !activities.Exists(cover => !cover.IsClosing));
            }
            finally
            {
                IsLoading = false;
            }
        });

    /// <summary>Closes the top modal. Modals close themselves with <see cref="View.CloseAsync"/> instead.</summary>
    public Task PopModalAsync(bool animate = true) => PopModal(() => modals.LastOrDefault(), animate);

    public Task PopModalAsync(string key) => PopModal(() => modals.FindLast(box => box.Shown.Key == key));

    /// <summary>The back key on a modal does what its own button does. One that ignores it stays.</summary>
    public Task RunPopTopmostModalAsync()
    {
        if (modals.LastOrDefault() is { IsClosing: false, Shown: { IgnoresBackKey: false } top })
            MainLoop.Guard(top.Back, top);
        return modalLine.Run(() => Task.CompletedTask);
    }

    public Task PopAllModalAsync(bool animate = true) => modalLine.Run(() => PopDownTo(modals, 0, animate));

    /// <summary>Closes a view, wherever it stands.</summary>
    public Task CloseAsync(View view)
    {
        if (view.Spot?.Parent == Ui.Top && !modals.Contains(view.Spot))
        {
            End(view.Spot);
            return Task.CompletedTask;
        }
        if (view.Spot is not { IsClosing: false } box)
        {
            // Still being initialised: it never shows.
            view.IsUnwanted = true;
            return Task.CompletedTask;
        }
        if (toasts.Contains(box))
            return HideToastAsync(view);
        if (activities.Contains(box))
            return HideActivity(view.Key);
        if (!screens.Contains(box))
            return PopModal(() => modals.Contains(box) ? box : null);
        return screenLine.Run(() => screens.IndexOf(box) > 0 ? Pop(screens, box, animate: true) : Task.CompletedTask);
    }

    private Task PopModal(Func<ViewBox?> which, bool animate = true)
    {
        // From inside its own Initialize a modal closes itself.
        if (Opening.Value is { IsOpening: true, Layer: UiLayer.Modals } self)
        {
            self.IsUnwanted = true;
            return Task.CompletedTask;
        }
        return modalLine.Run(async () =>
        {
            if (which() is not { IsClosing: false } box)
                return;
            Audio.Play("PopupClose");
            await Pop(modals, box, animate);
        });
    }

    // ---- the activity and toasts ----

    /// <summary>Covers a wait. Ends when it is fully seen; a second one of the same key is the first.</summary>
    public async Task ShowActivity(View view)
    {
        if (coming.Concat(activities.Where(box => !box.IsClosing).Select(box => box.Shown)).Any(open => open.Key == view.Key))
            return;
        coming.Add(view);
        ViewBox? box;
        try
        {
            box = await Load(view, UiLayer.Activity);
        }
        finally
        {
            coming.Remove(view);
        }
        if (box == null)
            return;
        activities.Add(box);
        await Enter(box, () => Motion.Enter(box, animate: true));
    }

    /// <summary>Lifts it again, also when it is still coming. Harmless when there is none, or twice.</summary>
    public async Task HideActivity(string key)
    {
        foreach (var view in coming)
            if (view.Key == key)
                view.IsUnwanted = true;
        foreach (var box in activities.Where(box => box.Shown.Key == key && !box.IsClosing).ToArray())
            await Close(activities, box);
    }

    /// <summary>Shows a message that closes itself. Earlier ones make room.</summary>
    public View? ShowToast(View view)
    {
        if (toasts.Count(box => box.Shown.Key == view.Key) >= MostToasts)
            return null;
        Show().Forget();
        return view;

        async Task Show()
        {
            if (await Load(view, UiLayer.Toasts) is not { } box)
                return;
            toasts.Add(box);
            var seen = toasts.Where(toast => !toast.IsClosing).ToList();
            if (seen.Count > SeenToasts)
                HideToastAsync(seen[0].Shown).Forget();
            if (box.Content is Toast { Refuses: true })
                Audio.Play("Notice");
            await Enter(box, () => Motion.Rise(box, toasts));
        }
    }

    private Task HideToastAsync(View toast) => toast.Spot is { IsClosing: false } box ? Close(toasts, box) : Task.CompletedTask;

    // ---- the back key ----

    /// <summary>The window's back key, and Escape.</summary>
    public void PressBack()
    {
        if (isBackKeyOperated || IsLoading || Ui.IsBlocked || activities.Exists(cover => cover.Shown.IgnoresBackKey))
            return;
        BackKeyAsync().Forget();
    }

    private async Task BackKeyAsync()
    {
        isBackKeyOperated = true;
        try
        {
            await HandleBackKeyAsync();
        }
        finally
        {
            isBackKeyOperated = false;
        }
    }

    /// <summary>What the back key does. The game brings its own rules.</summary>
    protected virtual Task HandleBackKeyAsync() => IsOpeningAModal ? RunPopTopmostModalAsync() : PopScreenAsync();

    // ---- steps that all share ----

    private static View? Last(List<ViewBox> stack) => stack.Count == 0 ? null : stack[^1].Shown;

    /// <summary>Makes a view ready to come in, or returns null when it thought better of it.</summary>
    private static async Task<ViewBox?> Load(View view, UiLayer layer)
    {
        view.Layer = layer;
        bool isModal = layer == UiLayer.Modals;
        await Initialize(view);
        if (!view.IsUnwanted)
        {
            var box = new ViewBox(view, isRoot: true)
            {
                Dim = isModal ? Dark : 0,
                IsMoving = true,
                ContentAlpha = 0,
            };
            box.Build();
            box.Edge = isModal && !view.IsFullScreen ? 90 : 0;
            box.Parent = Ui.LayerOf(layer);
            Ui.Arrange(box);
            await Pictures.Ready(box);
            if (!view.IsUnwanted)
                return box;
            box.Destroy();
        }
        view.Lifetime.End();
        return null;
    }

    private static async Task Initialize(View view)
    {
        Opening.Value = view;
        view.IsOpening = true;
        try
        {
            var work = view.Initialize();
            // One view that waits for ever must not keep all others from opening.
            if (!work.IsCompleted && await Task.WhenAny(work, Wait.RealSeconds(Patience)) != work)
                throw new TimeoutException($"'{view.Key}' was not ready after {Patience} seconds.");
            await work;
        }
        catch
        {
            view.Lifetime.End();
            throw;
        }
        finally
        {
            view.IsOpening = false;
        }
    }

    /// <summary>Puts a view above the others of its stack.</summary>
    private async Task Push(List<ViewBox> stack, ViewBox box, bool animate)
    {
        if (Last(stack) is { } below)
            MainLoop.Guard(below.Covered, below);
        stack.Add(box);
        await Enter(box, () => Motion.Enter(box, animate));
        Cover();
    }

    private static async Task Enter(ViewBox box, Func<Task> motion)
    {
        MainLoop.Guard(box.Shown.Pushed, box.Shown);
        await motion();
        box.IsMoving = false;
        if (!box.IsClosing)
            MainLoop.Guard(box.Shown.Entered, box.Shown);
    }

    /// <summary>Closes all but the first ones of a stack. Only the topmost is seen to go.</summary>
    private async Task PopDownTo(List<ViewBox> stack, int keep, bool animate)
    {
        while (stack.Count > keep + 1)
            Gone(stack, stack[^2]);
        if (stack.Count > keep)
            await Pop(stack, stack[^1], animate);
    }

    /// <summary>Takes a view out of its stack. One that lies below another goes unseen.</summary>
    private async Task Pop(List<ViewBox> stack, ViewBox box, bool animate)
    {
        bool isTop = box == stack[^1];
        if (stack == modals && stack.Count == 1)
            LastModalPopped?.Invoke();
        Leave(box);
        Cover();
        await Motion.Leave(box, animate && isTop);
        Gone(stack, box);
        // Below the last window lies the screen.
        if (isTop && (Last(stack) ?? Screen) is { } below)
            MainLoop.Guard(below.ShownAgain, below);
    }

    private static async Task Close(List<ViewBox> stack, ViewBox box)
    {
        Leave(box);
        await Motion.Leave(box, animate: true);
        Gone(stack, box);
    }

    private static void Gone(List<ViewBox> stack, ViewBox box)
    {
        stack.Remove(box);
        End(box);
    }

    private static void Leave(ViewBox box)
    {
        if (box.IsClosing)
            return;
        (box.IsClosing, box.IsMoving) = (true, true);
        MainLoop.Guard(box.Shown.Closing, box.Shown);
    }

    private static void End(ViewBox box)
    {
        if (box.Shown.Lifetime.IsOver)
            return;
        Leave(box);
        MainLoop.Guard(box.Shown.Closed, box.Shown);
        box.Shown.Lifetime.End();
        box.Destroy();
    }

    /// <summary>What lies below something that covers it all isn't drawn. Who comes or leaves covers nothing.</summary>
    private void Cover()
    {
        bool covered = false;
        for (int i = modals.Count - 1; i >= 0; i--)
        {
            modals[i].IsHidden = covered;
            covered |= modals[i] is { IsMoving: false, Shown.IsFullScreen: true };
        }
        for (int i = screens.Count - 1; i >= 0; i--)
        {
            screens[i].IsHidden = covered;
            covered |= !screens[i].IsMoving;
        }
    }

    /// <summary>Orders that run one after the other. The first one starts inside the call.</summary>
    private sealed class Line(UiLayer layer)
    {
        private Task last = Task.CompletedTask;

        public Task Run(Func<Task> order)
        {
            // Before it starts: what it orders itself has to come after it.
            var (before, done) = (last, new TaskCompletionSource());
            last = done.Task;
            var all = Follow();
            // Asked for from inside an opening, it comes after that: to wait for it there would last for ever.
            return Opening.Value is { IsOpening: true } view && view.Layer == layer ? Forgotten(all) : all;

            async Task Follow()
            {
                try
                {
                    if (!before.IsCompleted)
                        await before;
                    await order();
                }
                finally
                {
                    done.SetResult();
                }
            }
        }

        private static Task Forgotten(Task task)
        {
            task.Forget();
            return Task.CompletedTask;
        }
    }
}
