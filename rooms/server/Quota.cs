namespace Skirmora.Rooms;

/// <summary>How much a user may send. It outlives connections, so that reconnecting doesn't renew it.</summary>
sealed class Quota
{
    // For questions about friends, which need the database. An honest player asks every few seconds.
    const int QuestionsASecond = 1, QuestionsAtOnce = 10;

    public Allowance Messages { get; } = new(Limits.MessagesASecond, Limits.MessagesAtOnce);
    public Allowance Bytes { get; } = new(Limits.BytesASecond, Limits.BytesAtOnce);
    public Allowance Questions { get; } = new(QuestionsASecond, QuestionsAtOnce);

    /// <summary>When something last arrived on one of the user's connections.</summary>
    public double LastUsed { get; set; }
}
