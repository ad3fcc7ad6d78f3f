using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>Describes classes that no generated list holds: private, nested or generic ones, mostly in tests.</summary>
internal static class ReflectedType
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    private readonly record struct Member(
        string Name, Type Type, bool Optional, Func<object, object?> Get, Action<object, object?> Set);

    public static ComponentType Read(Type type)
    {
        var members = ReadMembers(type);
        return new ComponentType(type, () => Activator.CreateInstance(type, true)!,
            [.. members.Select(m => (m.Name, m.Type, m.Optional))],
            (o, i) => members[i].Get(o),
            (o, i, value) => members[i].Set(o, value),
            (from, to, map) =>
            {
                foreach (var member in members)
                {
                    member.Set(to, Copy(member.Get(from), map));
                }
            });
    }

    private static Member[] ReadMembers(Type type)
    {
        var isData = type.IsDefined(typeof(LayoutDataAttribute));
        var all = new List<Member>();
        for (var t = type; t != typeof(Component) && t != typeof(object) && t is not null; t = t.BaseType)
        {
            var own = new List<Member>();
            foreach (var member in t.GetMembers(Declared))
            {
                var mark = member.GetCustomAttribute<LayoutAttribute>();
                if (member is FieldInfo field && (mark is not null || (isData && field.IsPublic)))
                {
                    own.Add(new Member(field.Name, field.FieldType, mark is { Optional: true }, field.GetValue, field.SetValue));
                }
                else if (member is PropertyInfo property && mark is not null)
                {
                    own.Add(new Member(property.Name, property.PropertyType, mark.Optional, property.GetValue,
                        property.SetValue));
                }
            }

            all.InsertRange(0, own);
        }

        return [.. all];
    }

    private static object? Copy(object? value, CopyMap map)
    {
        switch (value)
        {
            case null or string or ValueType:
                return value;
            case EngineObject o:
                return map.Of(o);
            case Array { Rank: 1 } array:
                var newArray = (Array)array.Clone();
                for (var i = 0; i < newArray.Length; i++)
                {
                    newArray.SetValue(Copy(newArray.GetValue(i), map), i);
                }

                return newArray;
            case IList list when value.GetType().IsGenericType:
                var newList = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (var item in list)
                {
                    newList.Add(Copy(item, map));
                }

                return newList;
            default:
                return value.GetType().IsDefined(typeof(LayoutDataAttribute), true) ? map.Data(value) : value;
        }
    }
}
