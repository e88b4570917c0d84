using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Skirmora.Server.Tests;

/// <summary>An authority that only tests trust. As usual, its root has signed another certificate, and that one signs those of servers.</summary>
sealed class Authority
{
    static readonly (DateTimeOffset From, DateTimeOffset To) Long = (DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(99));

    readonly X509Certificate2 root, signer;

    public Authority()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        root = Describe("Root", key, isAuthority: true).CreateSelfSigned(Long.From, Long.To);
        using var signersKey = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        signer = Sign(root, Describe("Signer", signersKey, isAuthority: true), Long.From, Long.To).CopyWithPrivateKey(signersKey);
    }

    /// <summary>What the file of a server on this machine holds: its certificate, the one that vouches for it, and its key.</summary>
    public string Issue(DateTimeOffset from, int days)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var issued = Sign(signer, Describe("localhost", key, isAuthority: false), from, from.AddDays(days));
        return $"{issued.ExportCertificatePem()}\n{signer.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n";
    }

    static CertificateRequest Describe(string name, ECDsa key, bool isAuthority)
    {
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(name);
        return new($"CN={name}", key, HashAlgorithmName.SHA256)
        {
            CertificateExtensions = { new X509BasicConstraintsExtension(isAuthority, false, 0, critical: true), names.Build() },
        };
    }

    static X509Certificate2 Sign(X509Certificate2 by, CertificateRequest request, DateTimeOffset from, DateTimeOffset to) =>
        request.Create(by, from, to, RandomNumberGenerator.GetBytes(8));

    /// <summary>Opens connections like a player's machine, which only knows the root.</summary>
    /// <param name="shown">Gets the certificate of the server at each connection.</param>
    public SocketsHttpHandler Dial(List<string> shown) => new()
    {
        SslOptions =
        {
            CertificateChainPolicy = new() { TrustMode = X509ChainTrustMode.CustomRootTrust, CustomTrustStore = { root }, RevocationMode = X509RevocationMode.NoCheck },
            RemoteCertificateValidationCallback = (_, certificate, _, mistakes) =>
            {
                shown.Add(certificate!.GetSerialNumberString());
                return mistakes == 0;
            },
        },
    };
}
