using System.Globalization;
using System.Text;
using Engine;

namespace Client;

/// <summary>For work on scenes: writes the places of objects into the log as code.</summary>
public class PosRecorder : Component
{
    [Layout(Optional = true)] public int startIndex;

    protected override void OnFirstFrame()
    {
        var (text, count) = (new StringBuilder(), 0);
        for (var group = startIndex; group < Transform.ChildCount; group++)
        {
            foreach (var item in Transform.Child(group))
            {
                text.AppendLine(CultureInfo.InvariantCulture, $"new Vector3({item.Position.X}f, 0, {item.Position.Z}f),");
                count++;
            }
        }

        DebugEx.Log(text.ToString());
        DebugEx.Log(count.ToString(CultureInfo.InvariantCulture));
    }
}
