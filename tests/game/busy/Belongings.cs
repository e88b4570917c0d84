namespace Skirmora.Tests;

/// <summary>What the player owns, by displayed name.</summary>
static class Belongings
{
    static string[] Purses => [Texts.Get("RewardType.Gold"), Texts.Get("RewardType.Rubies"), Texts.Get("RewardType.Globes")];

    /// <summary>The currencies of which the player now has less.</summary>
    public static IEnumerable<string> WhatFell(Dictionary<string, string> before, Dictionary<string, string> after) =>
        Purses.Where(purse => int.Parse(after[purse]) < int.Parse(before[purse]));

    public static Dictionary<string, string> Count()
    {
        var all = new Dictionary<string, string>
        {
            [Purses[0]] = $"{CurrencyGold.Gold}",
            [Purses[1]] = $"{CurrencyRuby.Rubies}",
            [Purses[2]] = $"{CurrencyGlobe.Globes}",
            // The line break at its end keeps this name from matching the question above the button, which contains the same word.
            [$"{Texts.Get("CardMode.Double")}\n"] = $"{TreasureRoomController.IsDoubleCardMode}",
        };
        void Add(string name, string state) => all[name] = all.GetValueOrDefault(name) + state + " ";
        foreach (var card in SkillCardController.Instance!.GetAllSkillDatas().Values)
            Add(card.Title, $"{card.Amount}x{card.Stars}{(card.IsUpgrading ? "+" : "")} {card.Health}%");
        foreach (var potion in BuffController.Instance!.GetListOfBuffs())
            Add(Texts.Get(potion.Title), $"{BuffController.Instance.GetAmountOfPotions(potion.EffectType)}");
        foreach (var upgrade in UpgradeController.Instance!.GetArmyUpgrades())
            Add(Texts.Get(upgrade.Title), Json.Write(upgrade.SaveUpgrade()));
        foreach (var hero in Player.Instance!.CurrentNation!.GetOfferedHeroes())
        {
            var state = Json.Write(hero.SaveHero(leads: null)) + (Player.Instance.CurrentNation.GetCurrentHero() == hero ? " leads" : "");
            Add(Texts.Get(hero.NameKey), state);
            Add(SkillCardController.Instance.GetHeroSkillDataByHeroId(hero.Id, stars: 1).Title, state);
            foreach (var skill in hero.GetHeroSkills())
                Add(Texts.Get(skill.NameKey), Json.Write(skill.SaveSkill()));
        }
        all.Remove("");
        return all;
    }
}
