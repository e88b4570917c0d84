namespace Skirmora;

/// <summary>Sends marks by which players get fitting notifications.</summary>
/// <remarks>To come.</remarks>
public sealed class OneSignalController : Component
{
    public static OneSignalController? Instance => null;

    public bool IsOneSignalInit => false;

    public void SendTag(string key, string value)
    {
    }

    public void DeleteTag(string key)
    {
    }
}
