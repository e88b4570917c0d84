using Skirmora.UI;

namespace Skirmora.Tests;

public class DeathPanelTests : HudTest
{
    [Fact]
    public void TheWayBackOpensAfterTheCount()
    {
        Begin();
        var panel = UIKilledBy.Build();
        Show(panel);
        panel.IsActiveSelf = true;
        panel.Get<UIKilledBy>()!.Init(new(1, "", ""), Enemy);
        var button = panel.GetInChildren<TextButton>()!;
        Assert.Equal("3", button.Caption.Text);
        Pass(3);
        Assert.Equal(("2", false), (button.Caption.Text, button.IsUsable));
        Pass(1.4);
        Assert.Equal(("1", false), (button.Caption.Text, button.IsUsable));
        Pass(0.2);
        Assert.Equal((Texts.Get("Button.Respawn"), true), (button.Caption.Text, button.IsUsable));
        Assert.Contains(Helpers.GetPlayerNameWithoutId(Enemy.GetPlayerName()), Read(panel));
    }

    [Fact]
    public void ASecondKillIsAnnouncedAsLongAsTheFirst()
    {
        var panel = SetKilledByName.Build();
        Show(panel);
        panel.IsActiveSelf = true;
        panel.Get<SetKilledByName>()!.InitKilledPlayer("Inga_17");
        Assert.Equal(["Inga is beaten!", "+10"], Read(panel));
        Pass(2);
        panel.Get<SetKilledByName>()!.InitKilledPlayer("<b>Egil");
        Pass(2);
        Assert.Equal("<b>Egil is beaten!", Read(panel)[0]);
        Assert.True(Labels(panel).First().IsPlain);
        Pass(0.3);
        Assert.False(panel.IsActive);
    }
}
