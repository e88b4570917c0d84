using SkiaSharp;

namespace Skirmora.Art;

/// <summary>
/// The heroes, a soldier of every army and a free one as large figures, "cast/NAME". Soldiers are drawn from both sides; "mood/…" goes over their faces.
/// </summary>
static class Cast
{
    // Pixels for a hundredth of a soldier's height.
    const float HeroScale = 2.5f, SoldierScale = 2.1f;

    // From the front, turned a little to the right.
    const float Facing = 2.75f;

    static readonly SKRectI Bounds = new(-280, -400, 280, 90);

    static readonly Pose HeroPose = new()
    {
        HeadNod = -.18f,
        HeadTurn = .1f,
        WeaponHand = new(-27, 25, -6),
        WeaponAim = new(-.3f, 1, .1f),
        ShieldHand = new(24, 2, 8),
        LeftFoot = new(-3, 0, 0),
        RightFoot = new(4, 0, 3),
    };

    static readonly Pose SoldierPose = new() { HeadNod = -.2f, HeadTurn = .08f, RightFoot = new(3, 0, 3) };

    public static void Add(Atlas atlas)
    {
        foreach (var hero in Hero.All)
            atlas.Add($"cast/{hero.Name}", Bounds, canvas => DrawHero(canvas, HeroScale, hero));
        foreach (var (army, colour, border) in Palette.Armies)
            AddSoldier(atlas, $"cast/{army}", puppet => new Soldier(puppet, SoldierPose, colour, border).Draw());
        AddSoldier(atlas, "cast/free", puppet => new FreeMan(puppet, SoldierPose, FreeMan.All[0]).Draw());
        AddSoldier(atlas, "mood/happy", puppet => new Speaker(puppet, SoldierPose).DrawHappy());
        AddSoldier(atlas, "mood/worried", puppet => new Speaker(puppet, SoldierPose).DrawWorried());
    }

    public static void DrawHero(SKCanvas canvas, float scale, Hero hero) => Draw(canvas, scale, puppet => hero.Make(puppet, HeroPose).Draw());

    static void AddSoldier(Atlas atlas, string name, Action<Puppet> draw)
    {
        atlas.Add(name, Bounds, canvas => Draw(canvas, SoldierScale, draw));
        atlas.Share(name + "/mirrored", name, mirrored: true);
    }

    static void Draw(SKCanvas canvas, float scale, Action<Puppet> draw)
    {
        canvas.Scale(scale);
        using var brush = new Brush(canvas, outline: 2.4f);
        draw(new Puppet(brush, Facing));
    }
}
