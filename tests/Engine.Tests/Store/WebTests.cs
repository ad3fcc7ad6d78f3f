/*
 * Checks web calls without a network. Each test puts a Fake into the static WebCall.Handler, whose
 * delegate plays the server, and clears it afterwards so that it does not reach other tests. Calls
 * run in the background but are completed by a frame, so WaitFor alternates short sleeps with
 * ticks until a call is over.
 */
using System.Net;
using Xunit;

namespace Engine.Tests.Store;

public sealed class WebTests : EngineTest
{
    private sealed class Fake(Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> answer) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel) =>
            answer(request, cancel);
    }

    /// <summary>
    /// Claims to have filled whatever buffer it gets, so it has no end; Given tells how much was
    /// taken from it.
    /// </summary>
    private sealed class Endless : MemoryStream
    {
        public long Given { get; private set; }

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            Given += buffer.Length;
            return ValueTask.FromResult(buffer.Length);
        }
    }

    private static void WaitFor(WebCall call)
    {
        // Up to 10,000 rounds of 5 ms give a call at least 50 seconds. The tick passes the same 5
        // ms to the engine, so its time roughly keeps up with the clock.
        for (var i = 0; i < 10_000 && !call.Over; i++)
        {
            Thread.Sleep(5);
            Tick(1, 0.005f);
        }
        Assert.True(call.Over);
    }

    [Fact]
    public void Requests_go_out_as_they_should_and_answers_come_with_a_frame()
    {
        WebCall.Handler = new Fake(static async (request, cancel) =>
            new HttpResponseMessage(request.RequestUri!.AbsolutePath == "/missing" ? HttpStatusCode.NotFound : HttpStatusCode.OK)
            {
                Content = new StringContent(
                    $"{request.Method} {request.Content?.Headers.ContentType?.MediaType} {(request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancel))}"),
            });
        var calls = new[]
        {
            WebCall.Get("http://game.test/a"),
            WebCall.Post("http://game.test/a", "a=1&b=甲"),
            WebCall.Post("http://game.test/a", new WebForm().Add("m", "GET & ALL").Add("sid", 7)),
            WebCall.Put("http://game.test/missing", "raw"u8.ToArray()),
            WebCall.Get("file:///etc/passwd"),
        };
        // Even if the fake has already answered, a call is not over before a frame has run.
        Assert.False(calls[0].Over);
        Array.ForEach(calls, WaitFor);
        WebCall.Handler = null;
        // A plain string body is escaped as a whole, so = and & turn into %3D and %26. WebForm
        // escapes names and values one by one and keeps the separators. GET and the raw PUT carry
        // no media type, hence the two spaces.
        Assert.Equal(["GET  ", "POST application/x-www-form-urlencoded a%3D1%26b%3D%E7%94%B2",
            "POST application/x-www-form-urlencoded m=GET+%26+ALL&sid=7", "PUT  raw", ""], calls.Select(c => c.Text));
        // A 404 is still an answer and no network error. The file address is refused: status 0 and
        // no text.
        Assert.Equal([200, 200, 200, 404, 0], calls.Select(c => c.Status));
        Assert.Equal([false, false, false, false, true], calls.Select(c => c.NetworkError));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_answer_without_end_is_broken_off(bool tells_its_length)
    {
        var sent = new Endless();
        WebCall.Handler = new Fake((_, _) =>
        {
            var content = new StreamContent(sent);
            content.Headers.ContentLength = tells_its_length ? long.MaxValue : null;
            return Task.FromResult(new HttpResponseMessage { Content = content });
        });
        var call = WebCall.Get("http://game.test/", longest: 100_000);
        WaitFor(call);
        WebCall.Handler = null;
        Assert.Equal((true, 0, 0), (call.NetworkError, call.Status, call.Bytes.Length));
        // With a length in the header, the call is turned down before a single byte is read.
        // Without one, it has to count while reading and stop soon after the limit of 100,000;
        // what it had read is thrown away.
        Assert.InRange(sent.Given, tells_its_length ? 0 : 100_000, tells_its_length ? 0 : 200_000);
    }

    [Fact]
    public void A_silent_server_and_an_aborted_call_are_network_errors()
    {
        WebCall.Handler = new Fake(static async (_, cancel) =>
        {
            // Ends only by cancellation, so the call itself has to give up.
            await Task.Delay(Timeout.Infinite, cancel);
            return new HttpResponseMessage();
        });
        var slow = WebCall.Get("http://game.test/", 1);
        var aborted = WebCall.Get("http://game.test/");
        aborted.Dispose();
        // Dispose finishes the call at once, without waiting for a frame.
        Assert.True(aborted.Over && aborted.NetworkError);
        WaitFor(slow);
        WebCall.Handler = null;
        Assert.Equal((true, 0, "Request timeout"), (slow.NetworkError, slow.Status, slow.Error));
    }
}
