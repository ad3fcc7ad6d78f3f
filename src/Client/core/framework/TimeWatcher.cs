using System.Diagnostics;
using System.Globalization;

namespace TVG;

/// <summary>Logs how long a described step took.</summary>
public class TimeWatcher : IDisposable
{
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly string _description;

    public TimeWatcher(string desc)
    {
        _description = desc;
        Log.LogDebug("[Start] " + desc);
    }

    public virtual void Dispose()
    {
        _watch.Stop();
        Log.LogDebug(string.Format(CultureInfo.InvariantCulture, "[End] {0}. Cost time: {1:f2} seconds", _description,
            _watch.ElapsedMilliseconds / 1000f));
        GC.SuppressFinalize(this);
    }
}
