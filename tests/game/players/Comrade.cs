namespace Skirmora.Tests;

/// <summary>Presses what leads to friends, inside a player's copy of the game.</summary>
static class Comrade
{
    /// <summary>The address of a server that exists only in the test.</summary>
    public const string Server = "ws://localhost:1";

    /// <summary>Connects the player to the test's server.</summary>
    /// <param name="answer">
    /// Answers a web request such as "POST /pushes", and the id of the friend in it; null while the connection is broken.
    /// </param>
    public static void Prepare(Func<string, string, string?> answer)
    {
        Log.Level = LogLevel.Error;
        var (others, home) = (Web.Fake!, ServerCommunicationController.AddressOf(new(Server)));
        Web.Fake = request => !request.Url.StartsWith(home) ? others(request)
            : answer($"{request.Method} {new Uri(request.Url).AbsolutePath}", request.Form.Find(static field => field.Name == "friend_id").Value ?? "") is { } text ? new(200, text)
            : new(0, []) { Error = "The connection is broken." };
        NetworkController.Instance!.TakeOver();
        // Nobody is watching, so nothing needs to be drawn.
        Camera.Main?.Object.Destroy();
    }

    /// <summary>
    /// Presses "INVITE" or "JOIN" beside one of the friends, whichever is there. Returns what was pressed and the friend's name, if anything.
    /// </summary>
    public static string PressFriend(int choice)
    {
        var rows = new List<Row>();
        MainUIController.Instance!.Element.CollectInChildren(rows);
        var offers = rows.SelectMany(ButtonsOf).Where(static offer => offer.Button.Caption.Text is "INVITE" or "JOIN").ToArray();
        if (offers.Length == 0)
            return "";
        var (friend, button) = offers[choice % offers.Length];
        button.OnClick!();
        return $"{button.Caption.Text} {friend}";
    }

    static IEnumerable<(string Friend, TextButton Button)> ButtonsOf(Row row)
    {
        var buttons = new List<TextButton>();
        row.CollectInChildren(buttons);
        return buttons.Select(button => (row.Title.Text, button));
    }

    /// <summary>Presses "JOIN" in an invitation. Returns that and who sent it; empty if there is none.</summary>
    public static string AcceptInvitation()
    {
        var network = NetworkController.Instance!;
        if (network.GetCurrentRoomInvitation() == null)
            return "";
        var pressed = $"JOIN in the invitation of {network.Inviter}";
        network.AcceptInvitation();
        return pressed;
    }
}
