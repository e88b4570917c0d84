namespace Skirmora;

/// <summary>When a section of the saved game changes. This decides whether a state from another machine may replace it without asking the player.</summary>
enum Changes
{
    /// <summary>
    /// Also by itself, or when the player opens a screen. Such a section is replaced without a question, so anything that can be won in it must cost
    /// something from a purse.
    /// </summary>
    Anytime,

    /// <summary>
    /// Only when the player wins, receives or spends something. A new section must be an empty record until then. Otherwise, all players would seem to own
    /// something new after the update.
    /// </summary>
    OnlyByGain,

    /// <summary>Only when a gift arrives or is opened. The player gets the gifts of both states, and never has to choose because of them.</summary>
    OnlyByGift,
}
