/*
 * Checks who hears a signal and for how long. Components listen through Hear, which ties the
 * listener to the hook that called it, while the second test uses Add and Remove directly and
 * changes the list of listeners in the middle of a Raise.
 */
namespace Skirmora.Engine.Tests;

public sealed class SignalTests : EngineTest
{
    static readonly Signal<string> News = new();

    sealed class Reader : Component
    {
        public List<string> Read { get; } = [];

        /// <summary>
        /// A listener from Created stays while the object is switched off and goes when it is
        /// destroyed; one from Activated goes at each deactivation and is added anew at the next
        /// activation.
        /// </summary>
        protected override void Created() => Hear(News, news => Read.Add($"always {news}"));
        protected override void Activated() => Hear(News, news => Read.Add(news));
    }

    [Fact]
    public void WhatIsHeardEndsWithTheHookThatBeganIt()
    {
        var reader = new Reader();
        var item = new SceneObject { Components = { reader } };
        Scenes.Current.Add(item);
        News.Raise("a");
        item.IsActiveSelf = false;
        News.Raise("b");
        item.IsActiveSelf = true;
        News.Raise("c");
        item.Destroy();
        App.Frame();
        News.Raise("d");

        Assert.Equal(["always a", "a", "always b", "always c", "c"], reader.Read);
        Assert.False(News.IsHeard);
    }

    [Fact]
    public void WhoeverFailsLeavesOrComesMeanwhileDisturbsNobody()
    {
        var heard = new List<string>();
        var signal = new Signal<string>();
        void Last(string news) => heard.Add($"last {news}");
        void Late(string news) => heard.Add($"late {news}");
        void First(string news)
        {
            signal.Remove(First);
            signal.Remove(Last);
            signal.Add(Late);
            throw new InvalidOperationException("Nobody minds.");
        }
        signal.Add(First);
        signal.Add(news => heard.Add($"middle {news}"));
        signal.Add(Last);

        signal.Raise("a");
        signal.Raise("b");

        // During "a", Last is removed before its turn and Late comes too late, but the middle one
        // hears it in spite of the exception. During "b", First is gone, so there is only one
        // error.
        Assert.Equal(["middle a", "middle b", "late b"], heard);
        Assert.Contains("Nobody minds.", Assert.Single(Errors));
        Errors.Clear();
    }
}
