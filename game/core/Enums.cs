namespace Skirmora;

/// <summary>Enumerations that several parts of the game share. Their numbers are saved and sent.</summary>
public static class Enums
{
    /// <summary>What a bot's army is doing.</summary>
    [Unused]
    public enum AIMoveState
    {
        Walking,
        Collecting,
        FindTarget,
        FollowTarget,
        Escape,
    }

    /// <summary>The kinds of hero skills.</summary>
    public enum SkillType
    {
        None,
        Active,
        Passive,
    }

    /// <summary>What a hero skill changes or does.</summary>
    public enum EffectType
    {
        None,
        MovementBoost,
        DefenseBoost,
        AttackBoost,
        ArcheryAttackBoost,
        EnergyReduce,
        WildStrike,
        ProtectiveShield,
        LightningStrike,
        ZoomBoost,
        Teleporter,
        PoisonCloud,
        TerrorGoat,
        CameraZoom,
        GoatDamage,
        GoatLifeTime,
        PoisonLifeTime,
        PoisonSize,
        PoisonDamage,
    }

    /// <summary>The nations that a player can lead.</summary>
    public enum NationType
    {
        None,
        Vikings,
        Romans,
    }

    /// <summary>The store where something was bought.</summary>
    [Unused]
    public enum Platform
    {
        Android,
        Apple,
        Unknown,
    }

    /// <summary>The categories of shop items. Saved games and the catalogue use these numbers.</summary>
    public enum IABCategory
    {
        Unknown,
        Goldpack,
        Rubypack,
        Special,
        FreeCoin = 5,
        FreeRubies,
        Pack,
        Heroes = 11,
        BuffXp,
        BuffGold,
        BuffAttack,
        BuffDefense,
        BuffSpeed,
        BuffEnergy,
        InappBuff,
    }

    /// <summary>The badges of shop entries.</summary>
    public enum IabItemTag
    {
        None,
        BestPrice,
        Popular,
        Save,
        Bonus,
        Gifted,
    }

    /// <summary>The filters of the shop's screen.</summary>
    [Unused]
    public enum InappShopFilter
    {
        All,
        InappSpecials,
        InappRubies,
        InappGold,
        InappHeroes,
        InappBuffs,
        BuffXp = 7,
        BuffGold,
        BuffAttack,
        BuffDefense,
        BuffSpeed,
        BuffEnergy,
        BuffCombo,
    }

    /// <summary>The pages of the shop screen.</summary>
    public enum IabShopType
    {
        Currency,
        Heroes,
        Buffs,
        Packages,
    }

    /// <summary>The speakers in the characters' dialog box.</summary>
    public enum DialogSpeaker
    {
        SoldierNeutral,
        SoldierHappy,
        SoldierWorried,
        Hunir,
        HunirBeaten,
        Nurgrim,
        HeroNurgrim,
        HeroBjorn,
        HeroMjolnar,
        HeroFreja,
        HeroBoatongo,
        HeroVaal,
        HeroOpponentMjolnar,
    }

    /// <summary>The occasions for a character dialog.</summary>
    public enum DialogOccasion
    {
        Tutorial,
        AppStart,
        Notification,
        CloudSave,
        RatingStep1,
        RatingStep2,
        NameChange,
    }

    /// <summary>The buttons of a character dialog.</summary>
    public enum DialogButtons
    {
        TapContinue,
        TwoButtons,
    }

    /// <summary>The messages in a battle that say what happened to the player's army.</summary>
    public enum UIIngameFeedback
    {
        RangeAttack = 1,
        HeroRangeAttack,
        HeroAbility,
        Invulnerable,
        Invisible = 6,
        SlowDown,
        Split,
        ConquerBuffSuccessful = 20,
        ConquerCampSuccessful,
        ConquerRunestoneSuccessful,
        ConquerTreasureSuccessful,
        ConquerBuff = 30,
        ConquerCamp,
        ConquerRunestone,
        ConquerTreasure,
        Idle = 99,
    }

    /// <summary>The graphics quality; a smaller number is a higher quality.</summary>
    public enum Quality
    {
        High,
        Medium,
        Low,
    }

    /// <summary>The hints of the tutorial.</summary>
    public enum HintType
    {
        None,
        Attack,
        Energy,
    }

    /// <summary>A compass direction; its value is its angle in degrees.</summary>
    public enum Direction
    {
        Up,
        UpRight = 45,
        Right = 90,
        DownRight = 135,
        Down = 180,
        DownLeft = 225,
        Left = 270,
        UpLeft = 315,
    }

    /// <summary>The occasions on which the player can watch a video for a reward.</summary>
    [Unused]
    public enum VideoAdType
    {
        Hero = 1,
        Forge,
    }
}
