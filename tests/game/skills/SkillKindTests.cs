namespace Skirmora.Tests;

/// <summary>Tells whoever adds a skill what is still missing.</summary>
public sealed class SkillKindTests : PlayerTest
{
    readonly List<string> missing = [];

    void Need(bool isThere, object skill, string what)
    {
        if (!isThere)
            missing.Add($"{skill} has no {what}");
    }

    [Fact]
    public void NoSkillLacksAnything()
    {
        Start();
        var types = SkillCardController.Instance!.GetAllSkillDatas().Values.Select(card => card.SkillType).Concat(Enum.GetValues<ActiveSkillType>());
        foreach (var type in types.Distinct().Where(type => type != ActiveSkillType.None))
        {
            Need(SkillKind.Of(type) != null, type, "line in SkillKind.All");
            if (SkillKind.Of(type) is not { } kind)
                continue;
            CheckPictures(kind);
            if (kind.IsHeros)
                CheckHeros(kind);
            else
                CheckCards(kind);
            if (kind.Goal is { } goal)
                CheckGoal(type, goal);
        }
        Assert.True(missing.Count == 0, string.Join("\n", missing));
    }

    void CheckPictures(SkillKind kind)
    {
        string[] buttons = kind.IsLasting ? [] : ["pointed", "pressed", "disabled"];
        foreach (var picture in (string[])[kind.Sign, $"card/{kind.Color}", kind.Face, .. buttons.Select(state => $"skill/{kind.Color}/{state}")])
            Need(Pictures.TryFind(picture) != null, kind.Type, $"picture '{picture}'");
    }

    void CheckTexts(object skill, params ReadOnlySpan<string> keys)
    {
        foreach (var language in Texts.Languages)
        {
            var texts = Content.ReadJson($"texts/{language}.json");
            foreach (var key in keys)
                Need(texts.Text(key) != "", skill, $"text '{key}' in {language}.json");
        }
    }

    /// <summary>The first two cards come from chests, the third is made of them.</summary>
    void CheckCards(SkillKind kind)
    {
        var type = kind.Type;
        CheckTexts(type, $"Skill.{type}", $"Skill.{type}.Text", $"CardPanel.{type}");
        var quests = Content.ReadJson("data/mystery-chests.json").List("MysteryChestContentRandom")!.Select(content => content.Text("ProductID")).ToArray();
        for (var stars = 1; stars <= SpritePool.MostStars; stars++)
        {
            var card = SkillCardController.Instance!.GetSkillDataById(1000 + 10 * (int)type + stars - 1);
            Need(card.SkillType == type && card.Stars == stars && card.UsageCost is >= 1 and <= 10, type, $"card of {stars} stars in cards.json");
            if (stars < SpritePool.MostStars)
                Need(Balancing.Instance.MetaChest!.ChestContents.Exists(content => content.ProductID == $"{card.Id}"), type, $"{stars} stars in the MetaChest of balancing.json");
            if (stars == 2)
                Need(quests.Contains($"{card.Id}"), type, $"{stars} stars in mystery-chests.json");
        }
    }

    void CheckHeros(SkillKind kind)
    {
        CheckTexts(kind.Type, $"Skill.{kind.Type}", $"HeroCard.{kind.Type}", $"HeroCard.{kind.Type}{(kind.DoesMoreWithStars ? ".Strong" : "")}");
        for (var stars = 1; stars <= SpritePool.MostStars; stars++)
            Need(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)kind.Type, stars).Id != 0, kind.Type, $"hero's card of {stars} stars in cards.json");
    }

    void CheckGoal(ActiveSkillType skill, MissionTarget target)
    {
        var goal = MissionController.Instance!.GetAllMissionsForOverview().Find(goal => (goal.MissionType, goal.MissionTarget) == (MissionType.Battle, target));
        Need(goal != null, skill, $"goal {target} in missions.json");
        if (goal != null)
            CheckTexts(skill, goal.DescriptionKey);
    }
}
