/*
 * Checks that pooled effects return to their pool and are handed out again. The shared pool holds
 * one BombFx, which may grow, and one SplitFx, which may not. With so few objects a test can tell
 * by identity or by null whether one was reused, newly made or refused, and passes of time decide
 * when an effect has ended.
 */
using static Skirmora.FX.FXPool;

namespace Skirmora.Tests;

public sealed class FXPoolTests : GameTest
{
    readonly FXPool pool;

    public FXPoolTests()
    {
        // One particle that lives for one second, so the effect is over well within the passes of
        // 2 seconds below.
        static SceneObject Puff() => new("puff") { Components = { new Particles(new("effect/smoke") { Count = 1, Life = 1 }) } };
        pool = Add(new FXPool(new PooledFX(PoolType.BombFx, Puff, PoolCount: 1), new PooledFX(PoolType.SplitFx, Puff, 1, WillGrow: false)));
    }

    [Fact]
    public void EffectsComeBackByThemselvesAlsoThoseMadeLater()
    {
        // The pool holds one, so the second is made on demand.
        var (first, second) = (pool.Play(PoolType.BombFx, default)!, pool.Play(PoolType.BombFx, default)!);
        Pass(2);
        Assert.False(first.IsActive || second.IsActive);
        var again = pool.Play(PoolType.BombFx, default)!;
        Assert.True(again == first || again == second);
        Pass(0.8);
        pool.FreePooledObject(again);
        Assert.Same(again, pool.Play(PoolType.BombFx, default));
        // 1.6 seconds after its first start but only 0.8 after its second, the effect must still
        // run: the end of the earlier round doesn't count for the new one.
        Pass(0.8);
        Assert.True(again.IsActive);
    }

    [Fact]
    public void AnEffectWithoutAnEndComesBackAfterItsFirstRound()
    {
        static SceneObject Fire() => new("fire")
        {
            Components = { new Particles(new("effect/smoke") { Rate = 10, Duration = 1, Loops = true, Life = 1 }) },
        };
        var fire = Add(new FXPool(new PooledFX(PoolType.BombFx, Fire, PoolCount: 1))).Play(PoolType.BombFx, default)!;
        // A round of 1 second plus a particle's life of 1 second ends at 2, between the checks at
        // 1.9 and 2.2 seconds.
        Pass(1.9);
        Assert.True(fire.IsActive);
        Pass(0.3);
        Assert.False(fire.IsActive);
    }

    [Fact]
    public void ACarrierTakesBackOnlyItsOwnEffect()
    {
        var carrier = new SceneObject("carrier") { Components = { new GetFxFromPoolOnEnable(PoolType.BombFx) } };
        Scenes.Current.Add(carrier);
        Pass(2);
        // The carrier's own effect has ended by now, so its object is free and is played for
        // somebody else. Switching the carrier off must not stop it.
        var others = pool.Play(PoolType.BombFx, default)!;
        carrier.IsActiveSelf = false;
        Assert.True(others.IsActive);
        Pass(2);

        // Now the carrier itself plays the object again, so switching it off does take it back.
        carrier.IsActiveSelf = true;
        Assert.True(others.IsActive);
        carrier.IsActiveSelf = false;
        Assert.False(others.IsActive);
    }

    [Fact]
    public void AKindThatDoesntGrowCanRunOut()
    {
        Assert.NotNull(pool.Play(PoolType.SplitFx, default));
        Assert.Null(pool.Play(PoolType.SplitFx, default));
        // A type the pool was never given also yields null, but writes a line, which running out
        // doesn't.
        Assert.Null(pool.Play(PoolType.PotionFx, default));
        Assert.Equal(["No Pool for Type: 'PotionFx'!"], Lines);
    }
}
