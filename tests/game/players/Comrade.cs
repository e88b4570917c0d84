namespace Skirmora.Tests;

/// <summary>Presses what leads to friends, inside a player's copy of the game.</summary>
static class Comrade
{
    /// <summary>The address of a server that only exists in the test.</summary>
    public const string Server = "ws://localhost:1";

    /// <summary>Connects the player to the test's server.</summary>
    /// <param name="answer">Answers a web request such as "POST /pushes", and the id of the friend in it. Null stands for no answer.</param>
    public static void Prepare(Func<string, string, string?> answer)
    {
        Log.Level = LogLevel.Error;
        var others = Web.Fake!;
        Web.Fake = request => !request.Url.StartsWith(ServerCommunicationController.AddressOf(new(Server))) ? others(request)
            : answer($"{request.Method} {new Uri(request.Url).AbsolutePath}", request.Form.Find(static field => field.Name == "friend_id").Value ?? "") is { } text ? new(200, text)
            : new(0, []) { Error = "The connection is broken." };
        Settings.SetBool("EquipCheckEnabled", false);
        NetworkController.Instance!.TakeOver();
        // Nobody is watching, so nothing needs to be drawn.
        Camera.Main?.Object.Destroy();
    }

    /// <summary>Presses "INVITE" or "JOIN" beside one of the friends. Returns what was pressed, and the friend's name; empty if there is no such button.</summary>
    public static string PressFriend(int choice)
    {
        var rows = new List<Row>();
        MainUIController.Instance!.Element.CollectInChildren(rows);
        var offers = rows.SelectMany(static row =>
        {
            var buttons = new List<TextButton>();
            row.CollectInChildren(buttons);
            return buttons.Where(static button => button.IsActive).Select(button => (Friend: row.Title.Text, Button: button));
        }).Where(static offer => offer.Button.Caption.Text is "INVITE" or "JOIN").ToArray();
        if (offers.Length == 0)
            return "";
        var (friend, button) = offers[choice % offers.Length];
        var text = $"{button.Caption.Text} {friend}";
        button.OnClick!();
        return text;
    }

    /// <summary>Accepts an invitation. Returns who sent it; empty if there is none.</summary>
    public static string Accept()
    {
        var network = NetworkController.Instance!;
        if (network.GetCurrentRoomInvitation() == null)
            return "";
        var inviter = network.Inviter;
        network.AcceptInvitation();
        return $"accepts {inviter}";
    }
}
