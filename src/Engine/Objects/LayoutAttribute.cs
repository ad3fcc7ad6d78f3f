namespace Engine;

/// <summary>Marks a public field or property of a component that layouts fill and copies take over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LayoutAttribute : Attribute
{
    /// <summary>A layout may leave it empty.</summary>
    public bool Optional { get; set; }
}

/// <summary>Marks a plain class whose public fields are filled and copied along with the component that holds it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutDataAttribute : Attribute;
