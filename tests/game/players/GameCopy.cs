using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Skirmora.Tests;

/// <summary>
/// The engine, the game and this test assembly, loaded again with their own static state, as if each player had a separate process.
/// Only values whose types aren't copied can be passed in and out: those of .NET and of the rooms library.
/// </summary>
sealed class GameCopy : AssemblyLoadContext
{
    static readonly string[] Copied = ["Skirmora.Engine", "Skirmora.Game", typeof(GameCopy).Assembly.GetName().Name!];

    protected override Assembly? Load(AssemblyName name) =>
        Copied.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll")) : null;

    /// <summary>Recreates a lambda in this copy, together with the variables that it captures.</summary>
    public TLambda Bring<TLambda>(TLambda lambda) where TLambda : Delegate
    {
        var method = (MethodInfo)Mine(lambda.Method.Module).ResolveMethod(lambda.Method.MetadataToken)!;
        return method.CreateDelegate<TLambda>(lambda.Target == null ? null : Bring(lambda.Target));
    }

    Module Mine(Module module) => LoadFromAssemblyName(module.Assembly.GetName()).ManifestModule;

    object Bring(object closure)
    {
        var type = Mine(closure.GetType().Module).ResolveType(closure.GetType().MetadataToken);
        var copy = RuntimeHelpers.GetUninitializedObject(type);
        foreach (var field in closure.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            var value = field.GetValue(closure);
            if (value != null && value.GetType().IsDefined(typeof(CompilerGeneratedAttribute)))
                value = Bring(value);
            var place = type.GetField(field.Name)!;
            // Leaves out values whose types this copy doesn't know. They belong to other lambdas that share the closure.
            if (place.FieldType.IsInstanceOfType(value))
                place.SetValue(copy, value);
        }
        return copy;
    }
}
