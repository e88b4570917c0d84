namespace Skirmora.Engine;

/// <summary>For components that act when a visual of their object comes into view or leaves it.</summary>
public interface IViewed
{
    void CameIntoView();
    void LeftView();
}
