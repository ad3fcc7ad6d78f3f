using System.Net;
using System.Text;

namespace Client.Tests.net;

/// <summary>Gives the next answer to each request; without one the network is down.</summary>
internal sealed class WebAnswers : HttpMessageHandler
{
    private readonly Queue<HttpResponseMessage> _next = [];

    public List<string> Asked { get; } = [];

    public List<string> Urls { get; } = [];

    public WebAnswers Add(HttpStatusCode status, string text)
    {
        _next.Enqueue(new HttpResponseMessage(status) { Content = new StringContent(text, Encoding.UTF8) });
        return this;
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        Urls.Add(request.RequestUri!.OriginalString);
        Asked.Add(request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken));
        return _next.TryDequeue(out HttpResponseMessage? answer) ? answer : throw new HttpRequestException("down");
    }
}
