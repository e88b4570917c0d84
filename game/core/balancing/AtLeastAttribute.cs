namespace Skirmora.SwarmLogic;

/// <summary>Marks a tuning value that needs at least this many entries, because the game reads them by index.</summary>
[AttributeUsage(AttributeTargets.Field)]
class AtLeastAttribute(int entries) : Attribute
{
    public int Entries => entries;
}
