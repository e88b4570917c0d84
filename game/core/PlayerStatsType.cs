namespace Skirmora;

/// <summary>The lifetime statistics by which players are compared.</summary>
public enum PlayerStatsType
{
    None = -1,
    EnemiesAnnihilated,
    OwnArmyAnnihilated,
    LiveMissionsPlayed,
    LiveMissionsWon,
    SkillCardsConquered,
    TotalCollectedGold,
    FavoriteActiveSkill,
    FavoriteBuff,
    TotalPlaytime,
    TotalDistance,
    BurnedCalories,
}
