namespace Skirmora.Rooms;

/// <summary>What a user may send. It outlives connections, or whoever keeps coming back could send as much again each time.</summary>
sealed class Quota
{
    // Each question is looked up in the database. An honest player asks every few seconds.
    const int QuestionsASecond = 1, QuestionsAtOnce = 10;

    public Allowance Messages { get; } = new(Limits.MessagesASecond, Limits.MessagesAtOnce);
    public Allowance Bytes { get; } = new(Limits.BytesASecond, Limits.BytesAtOnce);
    public Allowance Questions { get; } = new(QuestionsASecond, QuestionsAtOnce);

    /// <summary>When one of the user's connections was last heard.</summary>
    public double LastUsed { get; set; }
}
