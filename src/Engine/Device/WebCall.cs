using System.Net;
using System.Text;

namespace Engine;

/// <summary>
/// One web request. It runs in the background, and its end is seen at the start of a frame.
/// Disposing it cancels the request.
/// </summary>
public sealed class WebCall : Wait, IDisposable
{
    // Longer than any news or list; for the files of an update the caller knows the length.
    private const int LongestAnswer = 1 << 25;

    // Servers close connections that have been idle for longer, and a call at that moment would fail.
    private static readonly TimeSpan _longestRest = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan _longestInStep = TimeSpan.FromMinutes(2);
    private static HttpClient _client = Online();
    private static int _underWay;
    private readonly CancellationTokenSource _stop = new();
    private readonly HttpRequestMessage _request;
    private readonly HttpClient _through = _client;
    private readonly long _longest;
    private readonly int _timeout;
    private readonly float _asked = FrameTime.RealNow;
    private bool _over;
    private volatile float _progress;

    private WebCall(HttpMethod method, string url, HttpContent? body, int timeout, long longest = LongestAnswer)
    {
        Url = url;
        _longest = longest;
        _timeout = timeout;
        _request = new HttpRequestMessage { Method = method, Content = body };
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            NetworkError = _over = true;
            Error = "Malformed URL";
            return;
        }
        _request.RequestUri = address;
        if (Language is not null)
        {
            _request.Headers.AcceptLanguage.Add(new(Language));
        }
        Interlocked.Increment(ref _underWay);
        _ = Task.Run(Run);
    }

    /// <summary>Some call hasn't handed its result over to the next frame yet.</summary>
    public static bool AnyUnderWay => Volatile.Read(ref _underWay) > 0;

    /// <summary>The language in which answers are wanted, as in "zh-CN".</summary>
    public static string? Language { get; set; }

    /// <summary>Where a call to an address really goes. Asked on a worker thread, so it may wait: the time-out runs from then on.</summary>
    public static Func<Uri, Uri>? Detour { get; set; }

    /// <summary>Seconds that every answer takes at least. Routes simulate a slow connection with it.</summary>
    public static float Lag { get; set; }

    /// <summary>For transfers that need more than a call: the same connections and the same trust.</summary>
    public static HttpClient Client => _client;

    /// <summary>Tests answer requests themselves; null goes back to the network.</summary>
    public static HttpMessageHandler? Handler
    {
        set => _client = value is null ? Online() : new HttpClient(value, false) { Timeout = Timeout.InfiniteTimeSpan };
    }

    public string Url { get; }

    public override bool Over => _over;

    /// <summary>No answer came; a time-out counts too. An answer such as 404 doesn't.</summary>
    public bool NetworkError { get; private set; }

    /// <summary>The answer's status code, 0 without an answer.</summary>
    public int Status { get; private set; }

    /// <summary>Empty when all went well.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>How much of the answer has come, 0 to 1.</summary>
    public float Progress => _over ? 1 : _progress;

    /// <summary>
    /// The time-out is in whole seconds; 0 waits for ever. An answer of more than <paramref name="longest"/> bytes is an error.
    /// </summary>
    public static WebCall Get(string url, int timeout = 0, long longest = LongestAnswer) =>
        new(HttpMethod.Get, url, null, timeout, longest);

    /// <summary>The text goes percent-encoded, as a form does.</summary>
    public static WebCall Post(string url, string text, int timeout = 0) =>
        new(HttpMethod.Post, url,
            new StringContent(WebUtility.UrlEncode(text), Encoding.UTF8, "application/x-www-form-urlencoded"), timeout);

    public static WebCall Post(string url, WebForm form, int timeout = 0) => new(HttpMethod.Post, url, form.ToContent(), timeout);

    /// <summary>The bytes are the body as they stand.</summary>
    public static WebCall Post(string url, byte[] bytes, int timeout = 0) =>
        new(HttpMethod.Post, url, new ByteArrayContent(bytes), timeout);

    public static WebCall Put(string url, byte[] bytes, int timeout = 0) =>
        new(HttpMethod.Put, url, new ByteArrayContent(bytes), timeout);

    public void Dispose()
    {
        if (!_over)
        {
            _over = NetworkError = true;
            Error = "Request aborted";
            _stop.Cancel();
        }
    }

    private static HttpClient Online() =>
        new(new SocketsHttpHandler { PooledConnectionIdleTimeout = _longestRest }) { Timeout = Timeout.InfiniteTimeSpan };

    private async Task Run()
    {
        try
        {
            _request.RequestUri = Detour?.Invoke(_request.RequestUri!) ?? _request.RequestUri;
            if (_timeout > 0)
            {
                // A clock that only frames move stands still during the call, so a busy machine must not count as a slow server.
                _stop.CancelAfter(Device.Clock is FrameClock ? _longestInStep : TimeSpan.FromSeconds(_timeout));
            }
            using var answer = await _through.SendAsync(_request, HttpCompletionOption.ResponseHeadersRead, _stop.Token)
                .ConfigureAwait(false);
            var bytes = await ReadBody(answer.Content).ConfigureAwait(false);
            var status = (int)answer.StatusCode;
            Finish(status, bytes, answer.IsSuccessStatusCode ? "" : $"HTTP/1.1 {status} {answer.ReasonPhrase}", false);
        }
        catch (OperationCanceledException)
        {
            Finish(0, [], "Request timeout", true);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or InvalidOperationException)
        {
            Finish(0, [], e.InnerException?.Message ?? e.Message, true);
        }
        finally
        {
            Interlocked.Decrement(ref _underWay);
        }
    }

    private async Task<byte[]> ReadBody(HttpContent content)
    {
        var length = content.Headers.ContentLength ?? 0;
        RefuseOver(length);
        var all = new MemoryStream();
        using var body = await content.ReadAsStreamAsync(_stop.Token).ConfigureAwait(false);
        var part = new byte[32768];
        int count;
        while ((count = await body.ReadAsync(part, _stop.Token).ConfigureAwait(false)) > 0)
        {
            RefuseOver(all.Length + count);
            all.Write(part, 0, count);
            _progress = length > 0 ? (float)all.Length / length : 0;
        }
        return all.ToArray();
    }

    /// <summary>A server might never stop sending.</summary>
    private void RefuseOver(long length)
    {
        if (length > _longest)
        {
            throw new IOException($"The answer is longer than {_longest} bytes");
        }
    }

    private void Finish(int status, byte[] bytes, string error, bool networkError) => GameLoop.Post(() =>
    {
        if (_over)
        {
            return;
        }
        var waited = FrameTime.RealNow - _asked;
        if (waited < Lag && (_timeout == 0 || waited < _timeout))
        {
            Finish(status, bytes, error, networkError);
            return;
        }
        if (waited < Lag)
        {
            (status, bytes, error, networkError) = (0, [], "Request timeout", true);
        }
        (Status, Bytes, Error, NetworkError) = (status, bytes, error, networkError);
        _over = true;
    });
}
