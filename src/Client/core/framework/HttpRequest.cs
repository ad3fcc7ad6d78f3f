using System.Collections;
using System.Text;
using Engine;

namespace TVG;

/// <summary>A small HTTP exchange, tried up to three times while frames go on.</summary>
public class HttpRequest(string uri, HttpRequest.RequestMethod method, object? param, int timeout) : IDisposable
{
    public enum RequestMethod { GET, POST, PUT }

    private const int tryCount = 3;
    private const float retryInterval = 3;
    private WebCall? request;

    public bool isDone { get; private set; }

    public bool Success { get; private set; }

    public string? Text { get; private set; }

    public byte[]? Data { get; private set; }

    public string Error => request is null ? "Failed to create Request" : request.Error;

    /// <summary>The exchange as a routine; the results are there when it has ended.</summary>
    public IEnumerator Send()
    {
        for (int i = 0; i < tryCount; i++)
        {
            CreateRequest();
            if (request is null)
            {
                break;
            }

            yield return request;
            if (!request.NetworkError && request.Status == 200)
            {
                Data = request.Bytes;
                Text = request.Text;
                Success = true;
                break;
            }

            // The query may hold what a player wrote, or a signature.
            EngineLog.Error(
                $"http request fail! url: [ {uri.Split('?')[0]} ], err: [ {request.Error} ], code: [ {request.Status} ]");
            yield return new WaitSeconds(retryInterval);
        }

        isDone = true;
    }

    public virtual void Dispose()
    {
        request?.Dispose();
        GC.SuppressFinalize(this);
    }

    protected virtual WebCall? CreateGetRequest() => WebCall.Get(uri, timeout);

    protected virtual WebCall? CreatePutRequest() => param switch
    {
        string text => WebCall.Put(uri, Encoding.UTF8.GetBytes(text), timeout),
        byte[] bytes => WebCall.Put(uri, bytes, timeout),
        _ => null,
    };

    protected virtual WebCall? CreatePostRequest() => param switch
    {
        string text => WebCall.Post(uri, text, timeout),
        WebForm form => WebCall.Post(uri, form, timeout),
        _ => null,
    };

    private void CreateRequest()
    {
        request?.Dispose();
        request = method switch
        {
            RequestMethod.GET => CreateGetRequest(),
            RequestMethod.POST => CreatePostRequest(),
            RequestMethod.PUT => CreatePutRequest(),
            _ => null,
        };
    }
}
