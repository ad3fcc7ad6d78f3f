using System.Numerics;

namespace Engine;

/// <summary>One object of a template as data, before any live object exists.</summary>
public sealed class TemplateNode(string name)
{
    public string Name { get; set; } = name;

    public string Tag { get; set; } = "Untagged";

    public int Layer { get; set; }

    public bool Active { get; set; } = true;

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    public List<TemplatePart> Parts { get; } = [];

    public List<TemplateNode> Children { get; } = [];

    public TemplateNode Add(TemplateNode child)
    {
        Children.Add(child);
        return child;
    }

    public TemplatePart Add(string componentType)
    {
        var part = new TemplatePart(componentType);
        Parts.Add(part);
        return part;
    }
}

/// <summary>A component as data. Its fields are those marked <see cref="LayoutAttribute"/>.</summary>
public sealed class TemplatePart(string type)
{
    /// <summary>Name of the class, without its namespace.</summary>
    public string Type { get; } = type;

    public bool Enabled { get; set; } = true;

    public List<TemplateField> Fields { get; } = [];

    public TemplatePart Set(string field, object? value)
    {
        Fields.Add(new TemplateField(field, value));
        return this;
    }
}

/// <summary>
/// A field's name and value. A value is a bool, int, float, text, vector, quaternion, colour or curve; an enumeration's name as
/// text; a <see cref="TemplateNode"/> or <see cref="TemplatePart"/> of the same template; an <see cref="AssetName"/>; an array of
/// values (also for lists); or <see cref="TemplateData"/>.
/// </summary>
public readonly record struct TemplateField(string Name, object? Value);

/// <summary>Refers to an asset by its path; it is looked up when the template is first made.</summary>
public sealed record AssetName(string Path);

/// <summary>The fields of a class marked <see cref="LayoutDataAttribute"/>.</summary>
public sealed record TemplateData(TemplateField[] Fields);
