namespace Skirmora.UI.Shop;

/// <summary>The tasks that earn rubies and, on a second tab, the server's offers.</summary>
public sealed class UIOfferwall : Widget, IScreen
{
    readonly ScrollList rows = new() { Stretch = Vector2.One, Spacing = new(0, 10) };

    /// <summary>Tells offline players that there are more tasks online.</summary>
    readonly Notice offline = Notice.Empty("Offerwall.Offline");

    readonly ScreenFrame frame;

    PreOfferwallTask[] shown = [];

    public UIOfferwall()
    {
        (offline.Anchor, offline.Place) = (Spot.Bottom, new(0, 40));
        frame = new("Offerwall.Title",
            (new UITabButton(Signs.Rubies, "Offerwall.Tasks"), new Element { Stretch = Vector2.One, Children = { rows, offline } }),
            (new UITabButton("offer/board", "Offerwall.Offers"), new UIServerOffers()))
        { Close = ActionClose };
    }

    protected override Element Compose() => frame;

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, ListTasks);
        Hear(FyberController.OnOffersFetched, ListTasks);
        Hear(LeagueController.OnInvitesChanged, ListTasks);
        Hear(AppOfTheDayController.OnAppOfTheDayOpened, ListTasks);
        Hear(TimeController.OnTickAction, ListWhatIsNew);
        Hear(MainUIController.OnRefreshScreen, (_, parameter, parameter2) => InitScreen(parameter, parameter2));
        FyberController.Instance?.Refresh();
        ListTasks();
    }

    /// <summary>Updates the list if the tasks have changed. Some are only available while a server is connected.</summary>
    void ListWhatIsNew()
    {
        if (!Tasks.SequenceEqual(shown) || offline.IsActiveSelf != (ServerCommunicationController.Server == null))
            ListTasks();
    }

    static IEnumerable<PreOfferwallTask> Tasks => PreOfferwallController.Instance?.GetOfferList() ?? [];

    void ListTasks()
    {
        offline.IsActiveSelf = ServerCommunicationController.Server == null;
        shown = [.. Tasks];
        Helpers.ClearSlot(rows.Content);
        foreach (var task in shown)
            rows.Content.Children.Add(new GuiPreOfferwallEntry(task));
    }

    /// <param name="parameter"><see cref="PreOfferwallType.OfferwallFyber"/> to open the tab with the server's offers.</param>
    public void InitScreen(object? parameter, object? parameter2) => frame.Choose(parameter is PreOfferwallType.OfferwallFyber ? 1 : 0);

    public void ActionClose() => MainUIController.Instance?.OpenScreen(GameScreen.Shop);
}
