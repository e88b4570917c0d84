namespace Skirmora.UI.Shop;

/// <summary>The tasks that earn rubies and, on a second tab, the server's offers.</summary>
public sealed class UIOfferwall : Widget, IScreen
{
    readonly Parts rows = new();

    readonly ScreenFrame frame;

    PreOfferwallTask[] shown = [];
    bool isOffline;

    public UIOfferwall() => frame = new("Offerwall.Title",
        (new UITabButton(Signs.Rubies, "Offerwall.Tasks"), rows),
        (new UITabButton("offer/board", "Offerwall.Offers"), new UIServerOffers()))
    { Close = ActionClose };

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
        if (!Tasks.SequenceEqual(shown) || isOffline != (ServerCommunicationController.Server == null))
            ListTasks();
    }

    static IEnumerable<PreOfferwallTask> Tasks => PreOfferwallController.Instance?.GetOfferList() ?? [];

    void ListTasks()
    {
        isOffline = ServerCommunicationController.Server == null;
        shown = [.. Tasks];
        Helpers.ClearSlot(rows.Content);
        foreach (var task in shown)
            rows.Content.Children.Add(new GuiPreOfferwallEntry(task));
        if (isOffline)
            rows.Content.Children.Add(new Element { Size = new(RubyRow.Width, 270), Children = { Notice.Empty("Offerwall.Offline") } });
    }

    /// <param name="parameter"><see cref="PreOfferwallType.OfferwallFyber"/> to open the tab with the server's offers.</param>
    public void InitScreen(object? parameter, object? parameter2) => frame.Choose(parameter is PreOfferwallType.OfferwallFyber ? 1 : 0);

    public void ActionClose() => MainUIController.Instance?.OpenScreen(GameScreen.Shop);
}
