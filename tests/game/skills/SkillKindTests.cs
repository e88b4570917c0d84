namespace Skirmora.Tests;

/// <summary>Lists what a newly added skill still lacks.</summary>
public sealed class SkillKindTests : PlayerTest
{
    readonly List<string> missing = [];

    void Need(bool isThere, ActiveSkillType skill, string what)
    {
        if (!isThere)
            missing.Add($"{skill} lacks {what}.");
    }

    [Fact]
    public void NoSkillLacksAnything()
    {
        Start();
        var types = SkillCardController.Instance!.GetAllSkillDatas().Values.Select(card => card.SkillType).Concat(Enum.GetValues<ActiveSkillType>());
        foreach (var type in types.Distinct().Where(type => type != ActiveSkillType.None))
        {
            Need(SkillKind.Of(type) != null, type, "its line in SkillKind.All");
            if (SkillKind.Of(type) is not { } kind)
                continue;
            CheckPictures(kind);
            if (kind.BelongsToHero)
                CheckHeros(kind);
            else
                CheckCards(kind);
            if (kind.Goal is { } goal)
                CheckGoal(type, goal);
        }
        Assert.True(missing.Count == 0, string.Join("\n", missing));
    }

    /// <summary>
    /// A goal that isn't counted could never be reached. The older goals needn't be checked: the battle itself reports progress on them.
    /// </summary>
    [Fact]
    public void EachNewKindOfGoalIsCountedForACardOrAPrize()
    {
        const MissionTarget lastOfOlder = MissionTarget.KillWithPoisonCloud;
        var counted = SkillKind.All.Select(kind => kind.Goal).Concat(Conquest.All.Select(kind => kind.Goal)).ToHashSet();
        Assert.All(Enum.GetValues<MissionTarget>().Where(target => target > lastOfOlder), target => Assert.True(
            counted.Contains(target), $"{target} is no line's Goal in SkillKind.All or Conquest.All. If something else reports it, this test has to know that."));
    }

    void CheckPictures(SkillKind kind)
    {
        string[] buttons = kind.IsLasting ? [] : ["pointed", "pressed", "disabled"];
        foreach (var picture in (string[])[kind.Sign, $"card/{kind.Color}", kind.Face, .. buttons.Select(state => $"skill/{kind.Color}/{state}")])
            Need(Pictures.TryFind(picture) != null, kind.Type, $"the picture '{picture}'");
    }

    void CheckTexts(ActiveSkillType skill, params ReadOnlySpan<string> keys)
    {
        foreach (var language in Texts.Languages)
        {
            var texts = Content.ReadJson($"texts/{language}.json");
            foreach (var key in keys)
                Need(texts.Text(key) != "", skill, $"the text '{key}' in {language}.json");
        }
    }

    /// <summary>The cards with one and two stars come from chests. The one with three stars is made from them.</summary>
    void CheckCards(SkillKind kind)
    {
        var type = kind.Type;
        CheckTexts(type, $"Skill.{type}", $"Skill.{type}.Text", $"CardPanel.{type}");
        var quests = Content.ReadJson("data/mystery-chests.json").List("MysteryChestContentRandom")!.Select(content => content.Text("ProductID")).ToArray();
        for (var stars = 1; stars <= SpritePool.MostStars; stars++)
        {
            var id = 1000 + 10 * (int)type + stars - 1;
            var card = SkillCardController.Instance!.GetSkillDataById(id);
            Need(card.SkillType == type && card.Stars == stars && card.UsageCost is >= 1 and <= 10, type, $"the card {id} in cards.json");
            if (stars < SpritePool.MostStars)
                Need(Balancing.Instance.MetaChest!.ChestContents.Exists(content => content.ProductID == $"{id}"), type, $"the card {id} in the MetaChest of balancing.json");
            if (stars == 2)
                Need(quests.Contains($"{id}"), type, $"the card {id} in mystery-chests.json");
        }
    }

    void CheckHeros(SkillKind kind)
    {
        CheckTexts(kind.Type, $"Skill.{kind.Type}", $"HeroCard.{kind.Type}", $"HeroCard.{kind.Type}{(kind.DoesMoreWithStars ? ".Strong" : "")}");
        for (var stars = 1; stars <= SpritePool.MostStars; stars++)
            Need(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)kind.Type, stars).Id != 0, kind.Type, $"the hero's card of {stars} stars in cards.json");
    }

    void CheckGoal(ActiveSkillType skill, MissionTarget target)
    {
        var goal = MissionController.Instance!.GetAllMissionsForOverview().Find(goal => (goal.MissionType, goal.MissionTarget) == (MissionType.Battle, target));
        Need(goal != null, skill, $"the goal {target} in missions.json");
        if (goal != null)
            CheckTexts(skill, goal.DescriptionKey);
    }
}
