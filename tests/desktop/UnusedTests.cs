using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Skirmora.Engine;
using Skirmora.SwarmLogic;

namespace Skirmora.Desktop.Tests;

/// <summary>Compares what is marked as unused with what the compiled game uses.</summary>
public sealed class UnusedTests
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    static readonly Type[] Game = typeof(Balancing).Assembly.GetTypes();
    static readonly Type[] Program = [.. Game, .. typeof(Display).Assembly.GetTypes()];
    static readonly Dictionary<short, OpCode> Codes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void OnlyWhatTheGameNeverUsesIsMarked()
    {
        var marked = Game.SelectMany(type => type.GetMembers(Own)).Where(IsMarked).Select(NameOf).ToHashSet();
        // What only marked members use is never used, either.
        var used = Program.SelectMany(type => type.GetMembers(Own)).OfType<MethodBase>()
            .Where(method => !marked.Contains(NameOf(method)))
            .SelectMany(method => UsesOf(method).Where(member => !OnlyStores(member)).Select(NameOf).Where(name => name != NameOf(method)))
            .ToHashSet();

        string[] faults =
        [
            .. Game.SelectMany(MembersOf).Select(NameOf).Distinct().Where(name => !used.Contains(name) && !marked.Contains(name))
                .Select(name => $"Nothing in the game uses {name}: delete it, or mark it [Unused]."),
            .. marked.Where(used.Contains).Select(name => $"The game uses {name}, which is marked as unused."),
        ];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static bool IsMarked(MemberInfo member) =>
        member.CustomAttributes.Any(mark => mark.AttributeType.Name == "UnusedAttribute") || member.DeclaringType is { } type && IsMarked(type);

    /// <summary>The members that a type declares itself, except for those that are called through its base or an interface.</summary>
    static IEnumerable<MemberInfo> MembersOf(Type type)
    {
        if (type.IsEnum || type.IsSubclassOf(typeof(Delegate)) || type.FullName!.Contains('<'))
            return [];
        var inherited = type.GetInterfaces().Append(type.BaseType).OfType<Type>()
            .SelectMany(other => other.GetMembers(Own & ~BindingFlags.DeclaredOnly)).Select(member => member.Name).ToHashSet();
        return type.GetMembers(Own).Where(member => !member.Name.Contains('<') && !member.IsDefined(typeof(CompilerGeneratedAttribute)) && member switch
        {
            // Objects of other classes may be created from files.
            ConstructorInfo constructor => !constructor.IsStatic && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(SceneObject))),
            MethodInfo method => !method.IsSpecialName && !method.Name.Contains('.') && !inherited.Contains(method.Name),
            FieldInfo field => !field.IsLiteral,
            _ => member is PropertyInfo && !member.Name.Contains('.') && !inherited.Contains(member.Name),
        });
    }

    /// <summary>
    /// The name by which code uses a member. Overloads have the same, a constructor has that of its class, and a lambda that of the method around it.
    /// </summary>
    static string NameOf(MemberInfo member)
    {
        var type = member.DeclaringType!;
        var name = member.Name;
        for (; type is { DeclaringType: { } outer } && type.Name.Contains('<'); type = outer)
            if (!name.Contains('<') && type.Name.TrimStart('<')[0] != '>')
                name = type.Name;
        name = name.TrimStart('<').Split('>')[0];
        if (member is MethodBase)
            name = Regex.Replace(name, "^(get|set|add|remove)_", "");
        return name is ".ctor" ? type.Name : $"{type.Name}.{name}";
    }

    /// <summary>Whether this only stores a value in a property. What nobody reads has no use, however often it is stored.</summary>
    static bool OnlyStores(MemberInfo member) =>
        member.Name.StartsWith("set_", StringComparison.Ordinal) && member.IsDefined(typeof(CompilerGeneratedAttribute));

    /// <summary>The methods that a method calls or passes on, and the fields that it reads.</summary>
    static IEnumerable<MemberInfo> UsesOf(MethodBase method)
    {
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var (ofType, ofMethod) = (method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : []);
        for (var i = 0; i < code.Length;)
        {
            var step = Codes[code[i] == 0xFE ? (short)(0xFE00 | code[i + 1]) : code[i]];
            i += step.Size;
            if (step.OperandType is OperandType.InlineMethod or OperandType.InlineField && step != OpCodes.Stfld && step != OpCodes.Stsfld)
                yield return method.Module.ResolveMember(BitConverter.ToInt32(code, i), ofType, ofMethod)!;
            i += step.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
    }
}
