namespace Skirmora.UI.Shop;

/// <summary>What the player can do for rubies.</summary>
public sealed class UIOfferwall : Widget, IScreen
{
    readonly Grid rows = new() { Stretch = Vector2.One, Size = new(0, -30), Align = Spot.Top, Columns = 1, Spacing = new(0, 12) };

    /// <summary>With a server there is more to do.</summary>
    readonly Notice offline = Notice.Empty("Offerwall.Offline");

    protected override Element Compose()
    {
        (offline.Anchor, offline.Place) = (Spot.Bottom, new(0, 40));
        return new ScreenFrame("Offerwall.Title", new Element { Stretch = Vector2.One, Children = { rows, offline } }) { Close = ActionClose };
    }

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, ListTasks);
        Hear(ServerCommunicationController.OnServerReached, ListTasks);
        ListTasks();
    }

    void ListTasks()
    {
        offline.IsActiveSelf = ServerCommunicationController.Server == null;
        Helpers.ClearSlot(rows);
        foreach (var task in PreOfferwallController.Instance?.GetOfferList() ?? [])
            rows.Children.Add(new GuiPreOfferwallEntry(task));
    }

    public void InitScreen(object? parameter, object? parameter2)
    {
    }

    public void ActionClose() => MainUIController.Instance?.OpenScreen(GameScreen.Shop);
}
