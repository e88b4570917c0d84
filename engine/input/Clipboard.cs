namespace Skirmora.Engine;

/// <summary>The text that was copied last. The window shares it with other programs.</summary>
public static class Clipboard
{
    static string own = "";

    public static Func<string> Read { get; set; } = () => own;
    public static Action<string> Write { get; set; } = text => own = text;
}
