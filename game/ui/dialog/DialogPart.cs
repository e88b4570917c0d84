using static Skirmora.Enums;

namespace Skirmora.UI;

/// <summary>A speaker in the dialog box: the picture, the key of the name, and the sound that is played first.</summary>
/// <param name="Hero">The hero's name as used in picture names; null for a soldier.</param>
/// <param name="Mood">The soldier's mood; null if he is calm.</param>
/// <param name="IsFoe">Whether the speaker is an enemy soldier.</param>
sealed record DialogPart(string Name, SoundId? Sound, string? Hero = null, string? Mood = null, bool IsFoe = false)
{
    const string Soldier = "Tutorial.Soldier", Foe = "Tutorial.Hunir";

    static readonly Dictionary<DialogSpeaker, DialogPart> All = new()
    {
        [DialogSpeaker.SoldierNeutral] = new(Soldier, SoundId.HeroTeleporterAppear3),
        [DialogSpeaker.SoldierHappy] = new(Soldier, SoundId.HeroTeleporterAppear2, Mood: "happy"),
        [DialogSpeaker.SoldierWorried] = new(Soldier, SoundId.VikingLoss01, Mood: "worried"),
        [DialogSpeaker.Hunir] = new(Foe, SoundId.HeroNurgrimTap03, IsFoe: true),
        [DialogSpeaker.HunirBeaten] = new(Foe, SoundId.BattleLoss, Mood: "worried", IsFoe: true),
        [DialogSpeaker.Nurgrim] = new("Hero.Vikings.Nurgrim", SoundId.HeroNurgrimTap03, "nurgrim"),
        [DialogSpeaker.HeroNurgrim] = new("Hero.Vikings.Nurgrim", null, "nurgrim"),
        [DialogSpeaker.HeroBjorn] = new("Hero.Vikings.Bjoern", null, "bjoern"),
        [DialogSpeaker.HeroMjolnar] = new("Hero.Vikings.Mjolnar", null, "mjolnar"),
        [DialogSpeaker.HeroFreja] = new("Hero.Vikings.Teleporter", null, "teleporter"),
        [DialogSpeaker.HeroBoatongo] = new("Hero.Vikings.Voodoo", null, "voodoo"),
        [DialogSpeaker.HeroVaal] = new("Hero.Vikings.TerrorGoat", SoundId.HeroTerrorGoatSelect, "terror-goat"),
        [DialogSpeaker.HeroOpponentMjolnar] = new("Hero.Vikings.Mjolnar", SoundId.HeroMjolnarSelect, "mjolnar"),
    };

    public static DialogPart Of(DialogSpeaker speaker) => All[speaker];

    /// <summary>Who is speaking, in the player's language. A player who hasn't chosen a name yet wouldn't know whose soldier "Viking's soldier" is.</summary>
    public string Title => Name == Soldier && Player.Instance is { HasDefaultName: true }
        ? Texts.Get("Tutorial.Soldier.Yours")
        : Texts.Get(Name).Replace("*PlayerName*", Player.Instance?.PlayerName);

    public void ShowOn(BigFigure figure)
    {
        if (Hero != null)
            figure.ShowHero(Hero);
        else
            figure.ShowSoldier(IsFoe ? FoeOf(PlayerColors.OwnColorId) : PlayerColors.OwnColorId, Mood);
    }

    /// <summary>The colour of an enemy in the battle; outside of battles, a colour that differs from the player's.</summary>
    static int FoeOf(int colorId) =>
        SwarmsController.Instance?.GetAllSwarmGroups().Find(static army => !army.IsPlayerGroup())?.UsedColorId ?? PlayerColors.Colors.Count - 1 - colorId;
}
