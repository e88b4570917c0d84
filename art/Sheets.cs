/*
 * Lists what the program can draw. An entry ties a name to the method that fills an atlas, and
 * nothing is drawn until Sheet.Write calls that method. The program walks through the list for a
 * full run and searches it by name for a single sheet.
 */
namespace Skirmora.Art;

static class Sheets
{
    public static readonly Sheet[] All =
    [
        new("icons", DoubleSize: true, IconSheet.Draw),
        new("screens", DoubleSize: true, ScreenSheet.Draw),
        new("menus", DoubleSize: true, MenuSheet.Draw),
        new("signs", DoubleSize: true, WindowSigns.Draw),
        new("forge", DoubleSize: true, ForgeSheet.Draw),
        new("skills", DoubleSize: true, SkillSheet.Draw),
        new("hero-skills", DoubleSize: true, HeroSkillSheet.Draw),
        new("hero-fights", DoubleSize: true, HeroFightSheet.Draw),
        new("controls", DoubleSize: true, ControlSheet.Draw),
        new("zones", DoubleSize: true, ZoneSheet.Draw),
        new("contests", DoubleSize: true, ContestSheet.Draw),
        new("world", DoubleSize: true, WorldSheet.Draw),
        new("conquests", DoubleSize: true, ConquestSheet.Draw),
        new("islands", DoubleSize: true, IslandThings.Draw),
        new("shores", DoubleSize: true, ShoreSheet.Draw),
        new("shallows", DoubleSize: false, Shallows.Draw),
        new("soldiers", DoubleSize: true, FigureSheets.Soldiers),
        new("free-men", DoubleSize: true, FigureSheets.FreeMen),
        new("heroes", DoubleSize: true, FigureSheets.Heroes),
        new("companions", DoubleSize: true, FigureSheets.Companions),
        new("portraits", DoubleSize: true, Portraits.Draw),
        new("hero-screens", DoubleSize: true, HeroScreenSheet.Draw),
        new("scenes", DoubleSize: true, SceneSheet.Draw),
        .. Island.All.Select(island => new Sheet(island.Name, DoubleSize: false, island.Draw)),
        new("quests", DoubleSize: true, EmojiSheet.Draw),
        new("title", DoubleSize: true, TitleSheet.Draw),
        new("potions", DoubleSize: true, PotionSheet.Draw),
        new("treasures", DoubleSize: true, TreasureSheet.Draw),
        new("power-ups", DoubleSize: true, PowerUpSheet.Draw),
        new("friends", DoubleSize: true, FriendSheet.Draw),
        new("shop", DoubleSize: true, ShopSheet.Draw),
        new("films", DoubleSize: true, FilmSheet.Draw),
        new("leagues", DoubleSize: true, LeagueSheet.Draw),
        new("offers", DoubleSize: true, OfferSheet.Draw),
    ];
}
