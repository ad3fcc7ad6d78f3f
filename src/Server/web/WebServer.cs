using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Server;

/// <summary>What a web request is answered with.</summary>
internal sealed record WebReply(byte[] Body, string Type = "text/plain; charset=utf-8", HttpStatusCode Status = HttpStatusCode.OK)
{
    /// <summary>Sent in place of the body, piece by piece.</summary>
    public string? File { get; init; }

    public static WebReply Done { get; } = Text("ok");

    public static WebReply NotFound { get; } = Text("none") with { Status = HttpStatusCode.NotFound };

    public static WebReply BadRequest { get; } = Text("not understood") with { Status = HttpStatusCode.BadRequest };

    public static WebReply Fault { get; } = Text("failed") with { Status = HttpStatusCode.InternalServerError };

    public static WebReply Text(string text) => new(Encoding.UTF8.GetBytes(text));

    public static WebReply Json(string text) => new(Encoding.UTF8.GetBytes(text), "application/json");
}

/// <summary>Answers the game's web requests. Other hosts' names are refused by the listener itself.</summary>
internal sealed class WebServer : IDisposable
{
    private const int LongestBody = 64 * 1024;
    private const int MostTries = 10;

    // Others wait. Whoever doesn't take a piece in time loses his place, so that nobody can hold it.
    private const int FilesAtOnce = 32;
    private const int Piece = 128 * 1024;

    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan _afterAWrongSecret = TimeSpan.FromSeconds(1);

    private readonly SemaphoreSlim _files = new(FilesAtOnce);

    // Guesses of the secret: a right one goes on at once.
    private readonly SemaphoreSlim _guesses = new(8);

    private readonly HttpListener _listener;
    private readonly WebEndpoints _endpoints;
    private readonly ServerOptions _options;

    public WebServer(ServerOptions options, World world, int gamePort)
    {
        _options = options;
        _endpoints = new WebEndpoints(options, world, gamePort);
        (_listener, Port) = Listen(options);
        _ = Accept();
    }

    public int Port { get; }

    public void Dispose() => _listener.Close();

    /// <summary>A port that was free a moment ago may be taken by another program, and then the next one serves.</summary>
    private static (HttpListener Listener, int Port) Listen(ServerOptions options)
    {
        for (var tries = 1; ; tries++)
        {
            var port = options.WebPort == 0 ? FreePort(options.Address) : options.WebPort;
            var listener = new HttpListener();
            listener.Prefixes.Add(TakesAnyName(options)
                ? $"http://+:{port}/"
                : $"http://{new IPEndPoint(options.Address, port)}/");
            if (!TakesAnyName(options))
            {
                listener.Prefixes.Add($"http://localhost:{port}/");
            }

            listener.TimeoutManager.IdleConnection = _patience;
            try
            {
                listener.Start();
                return (listener, port);
            }
            catch (HttpListenerException taken)
            {
                listener.Close();
                if (options.WebPort != 0 || tries == MostTries)
                {
                    throw new HttpListenerException(taken.ErrorCode, $"Web port {port}: {taken.Message}");
                }
            }
        }
    }

    // Players behind a router or a proxy ask for a name or address that the server doesn't know. Only a listener on all addresses
    // hears them, so what came in at another one than this server's is turned away later.
    private static bool TakesAnyName(ServerOptions options) =>
        !options.IsLocal && options.Address.AddressFamily == AddressFamily.InterNetwork;

    private static int FreePort(IPAddress address)
    {
        using var probe = new TcpListener(address, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                _ = Answer(await _listener.GetContextAsync());
            }
        }
        catch (Exception closed) when (closed is HttpListenerException or ObjectDisposedException)
        {
            // The listener was closed.
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        await Task.Yield();
        try
        {
            await Send(context, await Reply(context.Request));
        }
#pragma warning disable CA1031 // One request's fault must not end the server.
        catch (Exception fault)
#pragma warning restore CA1031
        {
            _options.LogForStrangers($"{context.Request.HttpMethod} {context.Request.Url?.AbsolutePath}: {fault.Message}");
            context.Response.Abort();
        }
    }

    private async Task<WebReply> Reply(HttpListenerRequest request)
    {
        // The owner's own game asks on this machine, where it finds the server's ports.
        var reached = request.LocalEndPoint.Address;
        if (!_options.Address.Equals(IPAddress.Any) && !_options.Address.Equals(reached) && !IPAddress.IsLoopback(reached))
        {
            return WebReply.NotFound;
        }

        // Only browsers say this. No page that somebody visits may act in the name of his accounts.
        if (request.Headers["Origin"] is not null)
        {
            return WebReply.Text("none") with { Status = HttpStatusCode.Forbidden };
        }

        if (await ReadBody(request) is not { } body)
        {
            return WebReply.Text("too long") with { Status = HttpStatusCode.RequestEntityTooLarge };
        }

        var asksSecret = !_options.IsLocal && request.Url?.AbsolutePath == WebEndpoints.Platform;
        if (asksSecret)
        {
            await _guesses.WaitAsync();
        }

        try
        {
            var reply = _endpoints.Answer(request, body);
            if (asksSecret && reply.Status == HttpStatusCode.Forbidden)
            {
                await Task.Delay(_afterAWrongSecret);
            }

            return reply;
        }
#pragma warning disable CA1031 // Nobody may take a failure for an answer.
        catch (Exception fault)
#pragma warning restore CA1031
        {
            _options.Log($"{request.HttpMethod} {request.Url?.AbsolutePath}: {fault}");
            return WebReply.Fault;
        }
        finally
        {
            if (asksSecret)
            {
                _guesses.Release();
            }
        }
    }

    private static async Task<string?> ReadBody(HttpListenerRequest request)
    {
        using var late = new CancellationTokenSource(_patience);
        var body = new byte[LongestBody + 1];
        var length = await request.InputStream.ReadAtLeastAsync(body, body.Length, throwOnEndOfStream: false, late.Token);
        return length > LongestBody ? null : Encoding.UTF8.GetString(body, 0, length);
    }

    private async Task Send(HttpListenerContext context, WebReply reply)
    {
        if (reply.File is null)
        {
            await Send(context, reply, new MemoryStream(reply.Body));
            return;
        }

        await _files.WaitAsync();
        try
        {
            // A build may put a new one in its place meanwhile.
            await using var file = new FileStream(reply.File, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            await Send(context, reply, file);
        }
        finally
        {
            _files.Release();
        }
    }

    // Downloads go on where they stopped, with "Range: bytes=n-".
    private static async Task Send(HttpListenerContext context, WebReply reply, Stream content)
    {
        var response = context.Response;
        var start = 0L;
        if (reply.Status == HttpStatusCode.OK && context.Request.Headers["Range"] is { } range
            && range.StartsWith("bytes=", StringComparison.Ordinal) && range.EndsWith('-')
            && long.TryParse(range.AsSpan(6, range.Length - 7), out start) && start > 0 && start < content.Length)
        {
            response.StatusCode = (int)HttpStatusCode.PartialContent;
            response.Headers["Content-Range"] = $"bytes {start}-{content.Length - 1}/{content.Length}";
        }
        else
        {
            start = 0;
            response.StatusCode = (int)reply.Status;
        }

        response.ContentType = reply.Type;
        response.ContentLength64 = content.Length - start;
        content.Position = start;
        var piece = new byte[Math.Min(Piece, response.ContentLength64)];
        for (var left = response.ContentLength64; left > 0;)
        {
            var length = (int)Math.Min(piece.Length, left);
            await content.ReadExactlyAsync(piece.AsMemory(0, length));
            await response.OutputStream.WriteAsync(piece.AsMemory(0, length)).AsTask().WaitAsync(_patience);
            left -= length;
        }

        response.Close();
    }
}
