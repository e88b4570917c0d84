namespace Skirmora.Engine;

/// <summary>For components that act when a volume of their object begins to touch another one.</summary>
public interface IContactBegin
{
    void ContactBegin(Volume other);
}

/// <summary>For components that act in every later step in which a volume of their object still touches another one.</summary>
public interface IContactStay
{
    void ContactStay(Volume other);
}

/// <summary>For components that act when a volume of their object no longer touches another one, or one of them is gone.</summary>
public interface IContactEnd
{
    void ContactEnd(Volume other);
}
