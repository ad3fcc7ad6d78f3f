using System.Collections;
using Engine;

namespace Client;

/// <summary>Writes all that an object shows of itself to the log.</summary>
public sealed class Print
{
    private static Print? _instance;

    public static Print Instance => _instance ??= new Print();

    public static bool IsListT(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    public void PrintPropertyInfo(object classInstance)
    {
        foreach (var property in classInstance.GetType().GetProperties())
        {
            object? value = property.GetValue(classInstance, null);
            EngineLog.Info($"属性值: {value}, 属性类型：{property.PropertyType}");
            if (IsListT(property.PropertyType) && value is IList items)
            {
                EngineLog.Info($"列表类型: {value.GetType().GetGenericArguments()[0]}");
                foreach (object? item in items)
                {
                    EngineLog.Info($"列表 单位值: {item}");
                }
            }
        }
    }

    /// <summary>Our own objects keep what they show in properties.</summary>
    public void PrintFieldInfo(object classInstance)
    {
    }
}
