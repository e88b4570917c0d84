namespace Skirmora.Tests;

/// <summary>A battle of one player and some bots, with its display.</summary>
public abstract class HudTest : GameTest
{
    /// <summary>Adds camera, armies and free soldiers, as at the start of a match.</summary>
    protected void Begin(int bots = 2, ActiveSkillType firstSkill = ActiveSkillType.Split)
    {
        Settings.SetInt("TutorialStep", TutorialController.DoneStep);
        Web.Fake = _ => new(0, []) { Error = "There is no server." };
        Arena.Prepare();
        Arena.Equip(firstSkill, ActiveSkillType.Dragon);
        Scenes.Lasting.Add(new("game")
        {
            Components = { new Multiplayer("me"), new NetworkView(NetworkView.Match), new TimeController(), new TutorialController(), new GameController() },
        });
        var client = Multiplayer.Client;
        client.IsOffline = true;
        client.JoinOrCreate("Valhalla", new RoomOptions { MaxPlayers = 8, Properties = new Dictionary<string, Value>(Arena.RoomOf(seed: 7)) });
        client.Room.LoadMap(Arena.Name);
        Pass(0.3);
        PlayerColors.ResetColorSlots();
        UnitCreator.Instance!.CreatePlayer(1);
        UnitCreator.Instance.CreateBots(bots);
        Scenes.Current.Add(new("camera") { Components = { new Camera { Size = 30 } } });
        GameController.Instance!.CurrentMatch = GameController.MatchState.Running;
        Pass(0.5);
        Assert.Equal(1 + bots, Armies.Count);
    }

    protected static SwarmGroupController Own => SwarmGroupController.Instance!;
    protected static IReadOnlyList<SwarmGroupController> Armies => SwarmsController.Instance!.GetAllSwarmGroups();

    /// <summary>An army led by a bot.</summary>
    protected static SwarmGroupController Enemy => Armies.First(army => army != Own);

    protected static void LookAt(Vector3 point) => Camera.Main!.Object.Position = point + new Vector3(0, 21, -20);

    /// <summary>Puts an element on a canvas of its own.</summary>
    protected static Canvas Show(Element element)
    {
        var canvas = new Canvas { Children = { element } };
        Scenes.Current.Add(canvas);
        return canvas;
    }

    /// <summary>The texts on an element and its children, in drawing order.</summary>
    protected static string[] Read(Element element) => [.. Labels(element).Select(label => label.Text).Where(text => text != "")];

    protected static IEnumerable<Label> Labels(Element element)
    {
        if (!element.IsActive || element.Alpha <= 0)
            yield break;
        if (element is Label label)
            yield return label;
        foreach (var child in element.Children)
            foreach (var below in Labels((Element)child))
                yield return below;
    }
}
