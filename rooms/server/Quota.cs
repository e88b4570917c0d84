namespace Skirmora.Rooms;

/// <summary>How much a user has used. It outlives connections, so that reconnecting doesn't renew it.</summary>
sealed class Quota
{
    // For questions about friends, which need the database. An honest player asks every few seconds.
    const int QuestionsASecond = 1, QuestionsAtOnce = 10;

    /// <summary>What the service has done because of the user's messages.</summary>
    public Usage Work { get; } = new();

    public Allowance Questions { get; } = new(QuestionsASecond, QuestionsAtOnce);

    /// <summary>The user's latest connection.</summary>
    public Visitor? Latest { get; set; }
}
