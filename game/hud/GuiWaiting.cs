namespace Skirmora.UI;

/// <summary>Tells the player that the connection is broken for the moment, so that what the others do can't be seen.</summary>
public sealed class GuiWaiting : Component, IFrame
{
    readonly Caption text = new("", 40) { Size = new(900, 60) };

    public static Element Build()
    {
        var waiting = new GuiWaiting();
        waiting.text.Says("Battle.Waiting");
        return new("waiting") { Children = { waiting.text }, Components = { waiting } };
    }

    void IFrame.Frame() => text.IsActiveSelf = NetworkController.IsCutOff;
}
