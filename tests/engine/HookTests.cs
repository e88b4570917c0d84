namespace Skirmora.Engine.Tests;

public class HookTests : EngineTest
{
    readonly List<string> lines = [];

    SceneObject Noted(string name, out Diary diary) => new(name) { Components = { (diary = new Diary(name, lines)) } };
    SceneObject Noted(string name) => Noted(name, out _);

    string Told()
    {
        var told = string.Join(", ", lines);
        lines.Clear();
        return told;
    }

    [Fact]
    public void AWholeTreeIsCreatedThenActivatedThenStarted()
    {
        var parent = Noted("a");
        parent.Children.Add(Noted("b"));
        Assert.Equal("", Told());

        Scenes.Current.Add(parent);
        Assert.Equal("a created, b created, a activated, b activated", Told());

        App.Frame();
        Assert.Equal("a started, b started, a step, b step, a frame, b frame, a late, b late, a end, b end", Told());

        parent.IsActiveSelf = false;
        parent.IsActiveSelf = true;
        Assert.Equal("a deactivated, b deactivated, a activated, b activated", Told());

        parent.Destroy();
        Assert.Equal("", Told());
        App.Frame(0);
        Assert.Equal("a frame, b frame, a late, b late, a end, b end, a deactivated, b deactivated, a destroyed, b destroyed", Told());
    }

    [Fact]
    public void WhatIsSwitchedOffIsCreatedWhenItFirstWakes()
    {
        var parent = Noted("a");
        var child = Noted("b");
        child.IsActiveSelf = false;
        parent.Children.Add(child);
        Scenes.Current.Add(parent);
        Assert.Equal("a created, a activated", Told());
        Assert.False(child.IsActive);

        child.IsActiveSelf = true;
        Assert.Equal("b created, b activated", Told());

        parent.IsActiveSelf = false;
        Assert.True(child.IsActiveSelf);
        Assert.False(child.IsActive);
    }

    [Fact]
    public void HooksMayChangeTheTreeUnderWay()
    {
        var parent = Noted("a", out var a);
        var child = Noted("b", out var b);
        parent.Children.Add(child);
        a.Deeds["created"] = () => parent.Add(new Diary("added", lines));
        a.Deeds["activated"] = () => child.IsActiveSelf = false;
        Scenes.Current.Add(parent);
        Assert.Equal("a created, added created, added activated, b created, a activated", Told());

        b.Deeds["activated"] = () => child.Destroy();
        b.Deeds["frame"] = () => Scenes.Current.Add(Noted("late comer"));
        child.IsActiveSelf = true;
        Told();
        App.Frame(0);
        Assert.Contains("late comer started, added late, a late, b late, late comer late", Told());
        Assert.True(child.IsDestroyed);
        Assert.True(b.IsDestroyed);
        Assert.False(a.IsDestroyed);
    }

    [Fact]
    public void TheLastHooksCannotBringAnObjectBack()
    {
        var (item, parent, other) = (Noted("a", out var a), new SceneObject(), Scenes.Current.Add(new()));
        parent.Children.Add(item);
        Scenes.Current.Add(parent);
        a.Deeds["deactivated"] = () =>
        {
            item.IsActiveSelf = true;
            parent.SetParent(other);
        };
        item.Destroy();
        App.Frame(0);
        Assert.EndsWith("a deactivated, a destroyed", Told());
        Assert.False(item.IsActive);
        Assert.False(a.IsOn);
    }

    [Fact]
    public void TheLastHooksCannotBringAComponentBack()
    {
        Scenes.Current.Add(Noted("a", out var a));
        a.Deeds["deactivated"] = () => a.IsEnabled = true;
        a.Destroy();
        App.Frame(0);
        Told();
        App.Frame(0);
        Assert.Equal("", Told());
        Assert.False(a.IsOn);
    }

    [Fact]
    public void AComponentThatFailsDoesNotStopTheOthers()
    {
        Scenes.Current.Add(Noted("a", out var a));
        Scenes.Current.Add(Noted("b"));
        a.Deeds["frame"] = () => throw new InvalidOperationException("broken");
        App.Frame(0);
        Assert.Contains("b frame", Told());
        Assert.Contains("'a'", Assert.Single(Errors));
        Errors.Clear();
    }

    [Fact]
    public void AnInstanceReadsAsNoneOnceItIsDestroyed()
    {
        var item = Scenes.Current.Add(new SceneObject { Components = { new Single() } });
        Assert.NotNull(Single.Instance);
        item.Destroy(afterSeconds: 1);
        Frames(19);
        Assert.NotNull(Single.Instance);
        Frames(2);
        Assert.Null(Single.Instance);
    }

    sealed class Single : Component
    {
        public static Single? Instance { get => field.OrNone(); private set; }

        protected override void Created() => Instance = this;
    }
}
