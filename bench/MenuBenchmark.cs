using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework.Graphics;
using Skirmora.Desktop;

namespace Skirmora.Bench;

/// <summary>
/// A frame of an open menu, including its drawing. A list of 1,000 rows may cost 1.2 times as much as one of 20, and an idle menu
/// creates no garbage.
/// </summary>
[MemoryDiagnoser]
public class MenuBenchmark
{
    Display display = null!;

    [GlobalSetup(Target = nameof(ShortList))]
    public void BuildShortList() => Open(BuildList(20));

    [GlobalSetup(Target = nameof(LongList))]
    public void BuildLongList() => Open(BuildList(1000));

    [GlobalSetup(Target = nameof(Settings))]
    public void BuildSettings() => Open(new UISettingsScreen());

    [GlobalSetup(Target = nameof(Forge))]
    public void BuildForge() => Open(new GuiForgeMenu());

    [GlobalSetup(Target = nameof(Cards))]
    public void BuildCards() => Open(new ScreenFrame("CardMenu.Title", new UISkillCardMenu()));

    [GlobalSetup(Target = nameof(Heroes))]
    public void BuildHeroes() => Open(new ScreenFrame("Heroes.Title", new GuiHeroMenu()), level: 10);

    void Open(Element screen, int level = 1)
    {
        App.Restart();
        Registry.Fill();
        display = new();
        display.RunOneFrame();
        FirstScene.OpenWithoutScreens(level);
        Offline.Pass(1);
        // The connection's messages aren't part of the menu's cost.
        SceneObject.Find("Game")!.Get<Multiplayer>()!.IsEnabled = false;
        Scenes.Current.Add(new Canvas { Children = { screen } });
        // The target is small, so that the time for filling pixels isn't measured.
        display.GraphicsDevice.SetRenderTarget(new RenderTarget2D(display.GraphicsDevice, 16, 9));
        Input.Move(new(Screen.Width / 2f, Screen.Height / 2f));
        for (var i = 0; i < 100; i++)
            Frame();
    }

    static ScrollList BuildList(int rows)
    {
        var list = new ScrollList { Size = new(900, 700), Spacing = new(0, 8) };
        for (var i = 0; i < rows; i++)
            list.Content.Children.Add(new Image("panel/row")
            {
                Size = new(860, 92),
                Children =
                {
                    new Image("icon/shield") { Anchor = Spot.Left, Size = new(60, 60) },
                    new Label($"Player {i}") { Stretch = Vector2.One },
                    new Button("round/green") { Anchor = Spot.Right, Size = new(80, 80) },
                },
            });
        return list;
    }

    void Frame()
    {
        App.Frame(1 / 60f);
        display.Painter.Paint();
    }

    [Benchmark(Baseline = true, Description = "a list of 20 rows")]
    public void ShortList() => Frame();

    [Benchmark(Description = "a list of 1,000 rows")]
    public void LongList() => Frame();

    [Benchmark(Description = "the settings")]
    public void Settings() => Frame();

    [Benchmark(Description = "the forge")]
    public void Forge() => Frame();

    [Benchmark(Description = "the heroes")]
    public void Heroes() => Frame();

    [Benchmark(Description = "the cards")]
    public void Cards() => Frame();
}
