using System.Globalization;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Client.Tests.resources;

/// <summary>A small web server on loopback that gives files, whole or from an offset, and can be told to misbehave.</summary>
public sealed class FileServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly X509Certificate2? _certificate;

    public FileServer(bool isSecure = false)
    {
        _certificate = isSecure ? MakeCertificate() : null;
        _listener.Start();
        Url = $"{(isSecure ? "https" : "http")}://localhost:{((IPEndPoint)_listener.LocalEndpoint).Port}/";
        _ = Task.Run(Accept);
    }

    public string Url { get; }

    /// <summary>The files by path, without the query.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>What was asked for: path and offset.</summary>
    public List<(string Path, long From)> Asked { get; } = [];

    /// <summary>What stood behind the question marks.</summary>
    public List<string> Queries { get; } = [];

    /// <summary>Closes the connection after this many bytes of each file.</summary>
    public int CutAfter { get; set; } = int.MaxValue;

    /// <summary>Waits before each file is sent.</summary>
    public TimeSpan Delay { get; set; }

    public bool IgnoresRanges { get; set; }

    /// <summary>Trusts this server's certificate and no other.</summary>
    public HttpMessageHandler Trusting() => new SocketsHttpHandler
    {
        SslOptions =
        {
            RemoteCertificateValidationCallback = (_, sent, _, _) =>
                sent?.GetCertHashString() == _certificate!.GetCertHashString(),
        },
    };

    public void Dispose()
    {
        _listener.Dispose();
        _certificate?.Dispose();
    }

    private static X509Certificate2 MakeCertificate()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
    }

    private async Task Accept()
    {
        while (true)
        {
            TcpClient client;
            try
            {
                client = await _listener.AcceptTcpClientAsync();
            }
            catch (Exception over) when (over is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                return;
            }

            _ = Task.Run(() => Answer(client));
        }
    }

    private async Task Answer(TcpClient client)
    {
        using (client)
        {
            try
            {
                Stream stream = client.GetStream();
                if (_certificate is not null)
                {
                    var secure = new SslStream(stream);
                    await secure.AuthenticateAsServerAsync(_certificate);
                    stream = secure;
                }

                await using (stream)
                {
                    await Answer(stream);
                }
            }
            catch (Exception gone) when (gone is IOException or System.Security.Authentication.AuthenticationException)
            {
            }
        }
    }

    private async Task Answer(Stream stream)
    {
        using var reader = new StreamReader(stream, Encoding.ASCII, leaveOpen: true);
        var request = (await reader.ReadLineAsync())?.Split(' ') ?? throw new IOException();
        var from = 0L;
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
        {
            if (header.StartsWith("Range: bytes=", StringComparison.OrdinalIgnoreCase) && !IgnoresRanges)
            {
                from = long.Parse(header[13..].TrimEnd('-'), CultureInfo.InvariantCulture);
            }
        }

        var (path, query) = request[1].TrimStart('/').Split('?', 2) is [var name, var rest]
            ? (name, rest)
            : (request[1].TrimStart('/'), "");
        lock (Asked)
        {
            Asked.Add((path, from));
            Queries.Add(query);
        }

        if (!Files.TryGetValue(path, out var file))
        {
            await stream.WriteAsync("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\nConnection: close\r\n\r\nnone"u8.ToArray());
            return;
        }

        await Task.Delay(Delay);
        var status = from > 0 ? "206 Partial Content" : "200 OK";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {status}\r\nContent-Length: {file.Length - from}\r\nConnection: close\r\n\r\n"));
        if (request[0] != "HEAD")
        {
            await stream.WriteAsync(file.AsMemory((int)from, (int)Math.Min(CutAfter, file.Length - from)));
        }
    }
}
