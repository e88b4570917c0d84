using System.Runtime.CompilerServices;

namespace Skirmora.Engine;

/// <summary>An interpolated string for <see cref="Log.Debug(ref LogText)"/> that is only built if debug logging is on.</summary>
[InterpolatedStringHandler]
public ref struct LogText
{
    DefaultInterpolatedStringHandler text;

    public LogText(int literalLength, int formattedCount, out bool isOn)
    {
        isOn = Log.Level <= LogLevel.Debug;
        text = isOn ? new(literalLength, formattedCount) : default;
    }

    public void AppendLiteral(string literal) => text.AppendLiteral(literal);

    public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);

    internal string Finish() => text.ToStringAndClear();
}
