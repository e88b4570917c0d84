namespace Skirmora.SwarmLogic;

/// <summary>A tuning value with so many entries at least, as the game reads them by their place.</summary>
[AttributeUsage(AttributeTargets.Field)]
class AtLeastAttribute(int entries) : Attribute
{
    public int Entries => entries;
}
