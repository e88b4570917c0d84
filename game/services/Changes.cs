namespace Skirmora;

/// <summary>
/// When a section of the saved game changes. If a machine wakes up whose state has changed since it was last sent, the player must choose between that
/// state and the one from another machine.
/// </summary>
enum Changes
{
    /// <summary>
    /// The section also changes by itself, or when the player opens a screen. Another machine's state replaces it without a question, so whatever can be
    /// won in it must cost something from a purse.
    /// </summary>
    Anytime,

    /// <summary>The section only changes when the player wins, receives or spends something.</summary>
    OnlyByGain,

    /// <summary>The section only changes when a gift arrives or is opened.</summary>
    OnlyByGift,
}
