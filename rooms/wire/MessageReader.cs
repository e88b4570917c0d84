using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using System.Text.Unicode;

namespace Skirmora.Rooms;

/// <summary>
/// Reads one message that was received from a peer. Anything invalid throws an <see cref="OffenceException"/>,
/// so read a message to its <see cref="End"/> before acting on it.
/// </summary>
ref struct MessageReader(ReadOnlySpan<byte> message)
{
    /// <summary>What hasn't been read yet.</summary>
    public ReadOnlySpan<byte> Rest { get; private set; } = message;

    ReadOnlySpan<byte> Take(int count)
    {
        if (count > Rest.Length)
            throw Broken("is cut short");
        var taken = Rest[..count];
        Rest = Rest[count..];
        return taken;
    }

    static OffenceException Broken(string how) => new(DisconnectCause.BrokenMessage, $"A message {how}.");

    public readonly void End()
    {
        if (!Rest.IsEmpty)
            throw Broken($"has {Rest.Length} bytes too many");
    }

    public byte Byte() => Take(1)[0];

    public bool Bool() => Byte() switch
    {
        0 => false,
        1 => true,
        _ => throw Broken("has a flag that is neither 0 nor 1"),
    };

    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public int Number()
    {
        var number = 0L;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var next = Byte();
            number |= (long)(next & 0x7f) << shift;
            if (next < 0x80)
                return number <= int.MaxValue ? (int)number : throw Broken("has a number that is too big");
        }
        throw Broken("has a number that doesn't end");
    }

    /// <summary>Reads a finite number: infinity or NaN would spread through every calculation that uses it.</summary>
    public float Float()
    {
        var value = BinaryPrimitives.ReadSingleLittleEndian(Take(4));
        return float.IsFinite(value) ? value : throw Broken("has a number that isn't finite");
    }

    public double Double()
    {
        var value = BinaryPrimitives.ReadDoubleLittleEndian(Take(8));
        return double.IsFinite(value) ? value : throw Broken("has a number that isn't finite");
    }

    public Vector3 Vector() => new(Float(), Float(), Float());

    /// <summary>Reads a text, which must be valid UTF-8. Replacing invalid bytes would make the text longer, perhaps too long to be passed on.</summary>
    public string Text(int maxBytes = int.MaxValue)
    {
        var count = Number();
        if (count > maxBytes)
            throw Broken($"has a text of {count} bytes");
        var bytes = Take(count);
        return Utf8.IsValid(bytes) ? Encoding.UTF8.GetString(bytes) : throw Broken("has a text that isn't one");
    }

    /// <summary>Reads the name or the address of something, such as a room, a player or a server.</summary>
    public string Name() => Text(Limits.NameBytes);

    /// <summary>Reads the time on a server's clock, in seconds. Far beyond this limit, adding a moment would no longer change it.</summary>
    public double Time() => Double() is >= 0 and < 1e10 and var time ? time : throw Broken("has a time that can't be");

    public Guid Token() => new(Take(16));

    /// <summary>Reads a list of values into <paramref name="into"/> and returns their number.</summary>
    public int Values(Span<Value> into)
    {
        int count = Byte();
        if (count > into.Length)
            throw Broken($"has a list of {count} values");
        for (var i = 0; i < count; i++)
            into[i] = Value();
        return count;
    }

    public Value Value() => (ValueKind)Byte() switch
    {
        ValueKind.None => default,
        ValueKind.Int => Int(),
        ValueKind.Byte => Byte(),
        ValueKind.Bool => Bool(),
        ValueKind.Float => Float(),
        ValueKind.Text => Text(),
        ValueKind.Vector2 => new Vector2(Float(), Float()),
        ValueKind.Vector3 => Vector(),
        ValueKind.Bytes => Take(Number()).ToArray(),
        ValueKind.Ints => Ints(),
        var kind => throw Broken($"has a value of the unknown kind {(byte)kind}"),
    };

    int[] Ints()
    {
        var count = Number();
        if (count > Rest.Length / 4)
            throw Broken("is cut short");
        var numbers = new int[count];
        for (var i = 0; i < count; i++)
            numbers[i] = Int();
        return numbers;
    }

    /// <summary>Skips a list of values without creating them: the server passes them on, and only checks that they are valid.</summary>
    public void SkipValues()
    {
        int count = Byte();
        if (count > Limits.Values)
            throw Broken($"has a list of {count} values");
        for (; count > 0; count--)
            SkipValue();
    }

    void SkipValue()
    {
        switch ((ValueKind)Byte())
        {
            case ValueKind.None:
                break;
            case ValueKind.Byte:
                Take(1);
                break;
            case ValueKind.Bool:
                Bool();
                break;
            case ValueKind.Int or ValueKind.Float:
                Take(4);
                break;
            case ValueKind.Vector2:
                Take(8);
                break;
            case ValueKind.Vector3:
                Take(12);
                break;
            case ValueKind.Text or ValueKind.Bytes:
                Take(Number());
                break;
            case ValueKind.Ints:
                var count = Number();
                Take(count <= Rest.Length / 4 ? count * 4 : throw Broken("is cut short"));
                break;
            case var kind:
                throw Broken($"has a value of the unknown kind {(byte)kind}");
        }
    }

    /// <summary>Reads a table of properties. They can only be texts, numbers and flags; an absent value removes its key.</summary>
    public KeyValuePair<string, Value>[] Properties()
    {
        var count = Number();
        if (count > Limits.Properties)
            throw new OffenceException(DisconnectCause.LimitExceeded, $"A table of {count} properties.");
        var properties = new KeyValuePair<string, Value>[count];
        for (var i = 0; i < count; i++)
            properties[i] = new(Name(), Property());
        return properties;
    }

    public Value Property()
    {
        var before = Rest.Length;
        var value = Value();
        if (before - Rest.Length > Limits.TextBytes)
            throw new OffenceException(DisconnectCause.LimitExceeded, "A property that is too long.");
        return value.Kind is ValueKind.None or ValueKind.Int or ValueKind.Bool or ValueKind.Float or ValueKind.Text
            ? value
            : throw Broken($"has a property of the kind {value.Kind}");
    }
}
