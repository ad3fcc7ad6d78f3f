using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Server;

/// <summary>What a web request is answered with.</summary>
internal sealed record WebReply(byte[] Body, string Type = "text/plain; charset=utf-8", HttpStatusCode Status = HttpStatusCode.OK)
{
    /// <summary>Sent in place of the body, piece by piece.</summary>
    public string? File { get; init; }

    public static WebReply Done { get; } = Text("ok");

    public static WebReply NotFound { get; } = Text("none") with { Status = HttpStatusCode.NotFound };

    public static WebReply Forbidden { get; } = Text("none") with { Status = HttpStatusCode.Forbidden };

    public static WebReply BadRequest { get; } = Text("not understood") with { Status = HttpStatusCode.BadRequest };

    public static WebReply Text(string text) => new(Encoding.UTF8.GetBytes(text));

    public static WebReply Json(string text) => new(Encoding.UTF8.GetBytes(text), "application/json");
}

/// <summary>Answers the game's web requests.</summary>
internal sealed class WebServer : IHttpApplication<HttpContext>, IServiceProvider, IDisposable
{
    private const int LongestHeaders = 8 * 1024;
    private const int LongestBody = 64 * 1024;
    private const int ShortBody = 8 * 1024;

    // Requests that need the world's one thread, where the players wait in the same queue.
    private const int QuestionsAtOnce = 4;

    // A game fetches the pictures of all its player's friends at once, but not all games do at the same time.
    private const int ConnectionsPerPlayer = 32;
    private const int ConnectionsForEachOfAll = 16;
    private const int FilesPerPlayer = 4;

    private static readonly TimeSpan _afterAWrongSecret = TimeSpan.FromSeconds(1);

    private readonly KestrelServer _server;
    private readonly WebEndpoints _endpoints;
    private readonly ServerOptions _options;

    // Nobody takes the places of another address.
    private readonly PartitionedRateLimiter<IPAddress> _connections;
    private readonly PartitionedRateLimiter<IPAddress> _guesses;
    private readonly PartitionedRateLimiter<IPAddress> _questions;
    private readonly PartitionedRateLimiter<IPAddress> _longBodies;
    private readonly PartitionedRateLimiter<IPAddress> _files;

    private readonly PartitionedRateLimiter<IPAddress> _allQuestions =
        Places(static _ => true, QuestionsAtOnce, queue: int.MaxValue);

    // In the order in which they have come.
    private readonly LinkedList<ConnectionContext> _open = [];

    public WebServer(ServerOptions options, World world, int gamePort)
    {
        _options = options;
        _endpoints = new WebEndpoints(options, world, gamePort);
        var sockets = Listener.Listen(options, options.WebPort, "Web port");
        Port = ((IPEndPoint)sockets[0].LocalEndPoint!).Port;
        _connections = PlacesOfEachAddress(ConnectionsPerPlayer * options.Limits.SessionsPerAddress, queue: 0);
        _guesses = PlacesOfEachAddress(options.Limits.SessionsPerAddress, queue: int.MaxValue);
        _questions = PlacesOfEachAddress(1, queue: int.MaxValue);
        _longBodies = PlacesOfEachAddress(options.Limits.SessionsPerAddress, queue: int.MaxValue);
        _files = PlacesOfEachAddress(FilesPerPlayer * options.Limits.SessionsPerAddress, queue: int.MaxValue);

        // Whoever is slower on the whole, once that time is over, loses his connection.
        var patience = options.Limits.ToAsk;
        var slowest = new MinDataRate(LongestBody / patience.TotalSeconds, patience);
        var web = new KestrelServerOptions
        {
            Limits =
            {
                MaxRequestHeadersTotalSize = LongestHeaders,
                MaxRequestBodySize = LongestBody,
                KeepAliveTimeout = patience,
                RequestHeadersTimeout = patience,
                MinRequestBodyDataRate = slowest,
                MinResponseDataRate = slowest,
            },
        };
        sockets.ForEach(socket => web.Listen((IPEndPoint)socket.LocalEndPoint!, listen => listen.Use(TakeIfThereIsRoom)));
        var transport = new SocketTransportOptions
        {
            MaxReadBufferSize = LongestBody / 2,
            CreateBoundListenSocket = address => sockets.Single(socket => address.Equals(socket.LocalEndPoint)),
        };
        _server = new(Options.Create(web), new SocketTransportFactory(Options.Create(transport), NullLoggerFactory.Instance),
            NullLoggerFactory.Instance);
        _server.StartAsync(this, CancellationToken.None).GetAwaiter().GetResult();
    }

    public int Port { get; }

    public void Dispose()
    {
        // First those who wait, or each would take the place of the one that is just cut off.
        _guesses.Dispose();
        _questions.Dispose();
        _allQuestions.Dispose();
        _longBodies.Dispose();
        _files.Dispose();
        _server.Dispose();
        _connections.Dispose();
    }

    public HttpContext CreateContext(IFeatureCollection contextFeatures) =>
        new DefaultHttpContext(contextFeatures) { RequestServices = this };

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    // All that the framework's results ask for.
    public object? GetService(Type serviceType) => serviceType == typeof(ILoggerFactory) ? NullLoggerFactory.Instance : null;

    public async Task ProcessRequestAsync(HttpContext context)
    {
        var reply = await Reply(context.Request);
        if (reply.File is null)
        {
            await Results.Text(reply.Body, reply.Type, (int)reply.Status).ExecuteAsync(context);
            return;
        }

        // A build may put a new file in its place meanwhile.
        using var place = await Place(_files, context.Request);
        await Results.Stream(new FileStream(reply.File, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete),
            reply.Type, enableRangeProcessing: true).ExecuteAsync(context);
    }

    private static PartitionedRateLimiter<IPAddress> PlacesOfEachAddress(int places, int queue) =>
        Places(static address => address, places, queue);

    private static PartitionedRateLimiter<IPAddress> Places<T>(Func<IPAddress, T> whose, int places, int queue)
        where T : notnull => PartitionedRateLimiter.Create<IPAddress, T>(address => RateLimitPartition.GetConcurrencyLimiter(
            whose(address), _ => new() { PermitLimit = Math.Max(1, places), QueueLimit = queue }));

    private async Task TakeIfThereIsRoom(ConnectionContext connection, Func<Task> next)
    {
        using var place = _connections.AttemptAcquire(((IPEndPoint)connection.RemoteEndPoint!).Address);
        if (!place.IsAcquired)
        {
            return;
        }

        // Questions take no time. When many addresses hold all places, the first to come makes way.
        LinkedListNode<ConnectionContext> own;
        ConnectionContext? first = null;
        lock (_open)
        {
            if (_open.Count >= ConnectionsForEachOfAll * _options.Limits.Sessions)
            {
                first = _open.First!.Value;
                _open.RemoveFirst();
            }

            own = _open.AddLast(connection);
        }

        first?.Abort();
        try
        {
            await next();
        }
        finally
        {
            lock (_open)
            {
                if (own.List is not null)
                {
                    _open.Remove(own);
                }
            }
        }
    }

    private async Task<WebReply> Reply(HttpRequest request)
    {
        // A page in a browser can make any name lead to this machine. Behind a router or a proxy a server doesn't know its own.
        if (_options.IsLocal && WebEndpoints.HostOf(request).Host is var host
            && host is not ("" or "localhost") && !IPAddress.TryParse(host, out _))
        {
            return WebReply.NotFound;
        }

        // Only browsers say this. No page that somebody visits may act in the name of his accounts.
        if (request.Headers.Origin.Count > 0)
        {
            return WebReply.Forbidden;
        }

        // Only reports and battles are long. What waits for its answer fills the memory.
        using var room = request.ContentLength > ShortBody || request.Headers.TransferEncoding.Count > 0
            ? await Place(_longBodies, request)
            : null;
        var body = new MemoryStream();
        await request.Body.CopyToAsync(body);

        if (_options.IsLocal || request.Path != WebEndpoints.Platform)
        {
            return await Answer(request, body);
        }

        // A wrong secret keeps its place a while, also when nobody waits for the answer any more: guessing is slow.
        using var place = await Place(_guesses, request);
        var reply = await Answer(request, body);
        if (reply.Status == HttpStatusCode.Forbidden)
        {
            await Task.Delay(_afterAWrongSecret);
        }

        return reply;
    }

    private static async Task<RateLimitLease> Place(PartitionedRateLimiter<IPAddress> places, HttpRequest request)
    {
        var context = request.HttpContext;
        var place = await places.AcquireAsync(context.Connection.RemoteIpAddress!, 1, context.RequestAborted);
        return place.IsAcquired ? place : throw new OperationCanceledException("The server stops.");
    }

    // One after the other, since they come to the world's one thread, where the players wait in the same queue. Only then the
    // body becomes a text, which takes twice its room.
    private async Task<WebReply> Answer(HttpRequest request, MemoryStream body)
    {
        using var own = await Place(_questions, request);
        using var place = await Place(_allQuestions, request);
        try
        {
            return _endpoints.Answer(request, Encoding.UTF8.GetString(body.GetBuffer(), 0, (int)body.Length));
        }
        catch (Exception fault)
        {
            // Whoever has asked hears of a failure, too, and may bring it about again and again.
            _options.LogForStrangers($"{request.Method} {request.Path}: {fault}");
            throw;
        }
    }
}
